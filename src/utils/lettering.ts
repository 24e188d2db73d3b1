import type { TextStyle } from 'react-native';
import { isRTLLanguage, type LanguageCode } from '@/i18n/languages';

const HANGING_TOGETHER = /[\u0600-\u06FF\u0980-\u09FF]/;
const UPRIGHT: TextStyle = { fontStyle: 'normal', letterSpacing: 0 };

export const isInArabicLetters = (text: string): boolean => /[\u0600-\u06FF]/.test(text);

/** Whether who reads the language knows these letters. */
export const isReadableIn = (language: LanguageCode, text: string): boolean =>
  isInArabicLetters(text) === isRTLLanguage(language) && /[\u0980-\u09FF]/.test(text) === (language === 'bn');

/** For signs that reach above the first line or below the last: Android draws none of a text there, unless told to. */
export const uncutSigns: TextStyle = { overflow: 'visible' };

/** To stand behind a style that slants or spaces: Arabic and Bengali letters hang together, and fall apart of it. */
export const uprightIfJoined = (text = ''): TextStyle | undefined => (HANGING_TOGETHER.test(text) ? UPRIGHT : undefined);

const QUOTES: Record<LanguageCode, readonly [string, string]> = {
  tr: ['“', '”'],
  en: ['“', '”'],
  ar: ['«', '»'],
  de: ['„', '“'],
  fr: ['«\u00A0', '\u00A0»'],
  id: ['“', '”'],
  // As the marks look to whoever reads from the right.
  ur: ['”', '“'],
  bn: ['“', '”'],
  ms: ['“', '”'],
  fa: ['«', '»'],
};

/** "Al-Baqarah, 255", "البقرة، 255". */
export const withCommas = (parts: readonly (string | number | null | undefined)[], language: LanguageCode): string =>
  parts.filter(Boolean).join(isRTLLanguage(language) ? '، ' : ', ');

/** In the language's quotation marks, unless the text itself quotes somebody and has some. */
export function inQuotes(text: string, language: LanguageCode): string {
  if (/["“”„«»]/.test(text)) return text;
  const [before, after] = QUOTES[language];
  return before + text + after;
}
