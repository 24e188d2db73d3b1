const ENDS_IN_WORD = /[\p{L}\p{M}\p{N}]+$/u;
const BEGINS_IN_WORD = /^[\p{L}\p{M}\p{N}]+/u;

/** How much smaller a text must be for its longest word to fit into a line; 1 where no line ends inside a word. */
export function shareForWholeWords(lines: readonly string[]): number {
  const shares = lines.slice(1).map((line, index) => {
    const start = ENDS_IN_WORD.exec(lines[index]!)?.[0].length ?? 0;
    const rest = BEGINS_IN_WORD.exec(line)?.[0].length ?? 0;
    return start && rest ? start / (start + rest) : 1;
  });
  return Math.min(1, ...shares);
}
