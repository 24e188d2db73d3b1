/** As much of a verse as a card has room for, in whole words. A text of just `mostLetters` may have been cut before, within a word. */
export function shortVerse(text: string, mostLetters: number): string {
  if (text.length < mostLetters) return text;
  return `${text.slice(0, text.lastIndexOf(' ', mostLetters - 1))}\u00A0…`;
}
