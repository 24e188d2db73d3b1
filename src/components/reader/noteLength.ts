/** In UTF-16 units, as text fields count. */
export const LONGEST_NOTE = 500;

/** The beginning of a text that is too long, without half an emoji at its end. */
export const cutNote = (text: string): string =>
  text.length <= LONGEST_NOTE ? text : text.slice(0, LONGEST_NOTE).replace(/[\uD800-\uDBFF]$/, '').replace(/\u200D$/, '');
