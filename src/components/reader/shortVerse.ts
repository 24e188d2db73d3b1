/** As much of a verse as a card has room for, in whole words. Of a text with just as many letters the rest may be missing already. */
export function shortVerse(text: string, mostLetters: number): string {
  if (text.length < mostLetters) return text;
  return `${text.slice(0, text.lastIndexOf(' ', mostLetters - 1))}\u00A0…`;
}
