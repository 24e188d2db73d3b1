/** The text alone, of one that may come with markup. */
export function stripHtmlTags(text: string | undefined): string {
  return (text ?? '').replace(/<[^>]*>/g, '').trim();
}
