const TAG = /<[^>]*>/g;
// The closing name may differ from the opening one: texts come from more than one hand.
const TAJWEED = /<(?:tajweed|span)\s+class=["']?([^"'>]+)["']?>([\s\S]*?)<\/(?:tajweed|span)>/g;

/** Letters that a rule of recitation touches, or plain ones without a class name. */
export interface TajweedHtmlSegment {
  text: string;
  className?: string;
}

/** The text without its markup; empty for whatever else the backend sends in place of a text. */
export function stripHtmlTags(text: string | null | undefined): string {
  return typeof text === 'string' ? text.replace(TAG, '').trim() : '';
}

export function containsHtmlTags(text: string | null | undefined): boolean {
  return /<[a-z][^>]*>/i.test(text ?? '');
}

/** Cuts a verse with tajweed marks into runs. White space between them stays, or words would run together. */
export function parseTajweedHtml(html: string | null | undefined): TajweedHtmlSegment[] {
  if (!html || typeof html !== 'string') return [];
  const segments: TajweedHtmlSegment[] = [];
  const add = (markup: string, className?: string) => {
    const tagless = markup.replace(TAG, '');
    const text = segments.length === 0 ? tagless.trimStart() : tagless;
    if (text) segments.push(className ? { text, className } : { text });
  };
  let end = 0;
  for (const { 0: element, 1: className = '', 2: inner = '', index } of html.matchAll(TAJWEED)) {
    add(html.slice(end, index));
    add(inner, className.trim().replace(/^tajweed-/, ''));
    end = index + element.length;
  }
  add(html.slice(end));
  for (let last = segments.at(-1); last; last = segments.at(-1)) {
    last.text = last.text.trimEnd();
    if (last.text) break;
    segments.pop();
  }
  return segments;
}
