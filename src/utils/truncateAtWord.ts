/** Shortens a text to a length, the ellipsis included, after a whole word where there is one. */
export function truncateAtWord(text: string, maxLength: number, ellipsis = '…'): string {
  if (!text || text.length <= maxLength) return text;
  const room = maxLength - ellipsis.length;
  if (room <= 0) return ellipsis;
  const cut = text.slice(0, room);
  const lastBlank = cut.lastIndexOf(' ');
  return (lastBlank > 0 ? cut.slice(0, lastBlank) : cut) + ellipsis;
}
