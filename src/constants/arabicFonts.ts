// The Arabic fonts, by the key that the Quran settings keep, in the order in which they are offered.

/** The names that `theme/fonts` registers the faces under. */
export const ARABIC_FONT_FAMILY = {
  Abay: 'RedovIvuraVivu',
  Amiri: 'Amiri-Regular',
  ScheherazadeNew: 'ScheherazadeNew-Regular',
  NotoSansArabic: 'NotoSansArabic-Regular',
} as const;
export type ArabicFont = keyof typeof ARABIC_FONT_FAMILY;

/** A line's height, in font sizes, at which a pause sign stands nearer to its own word than to the line above. */
const LINE_HEIGHT: Record<string, number> = {
  RedovIvuraVivu: 2,
  'Amiri-Regular': 2.5,
  'ScheherazadeNew-Regular': 1.85,
  'NotoSansArabic-Regular': 2,
};
export const getArabicLineHeight = (family = ''): number => LINE_HEIGHT[family] ?? 2;

/** In Turkish; the table's "reader.font_…" names them in all languages. */
export const ARABIC_FONT_LABELS: Record<ArabicFont, string> = {
  Abay: 'Kuran Kerim (Abay)',
  Amiri: 'Amiri (Klasik)',
  ScheherazadeNew: 'Şeherazad',
  NotoSansArabic: 'Noto Sans',
};

export const ARABIC_FONT_PREVIEW = 'بِسْمِ اللَّهِ الرَّحْمٰنِ الرَّحِيمِ';

/** The first one where the key is unknown. */
export const parseFont = (key = ''): ArabicFont => (Object.hasOwn(ARABIC_FONT_FAMILY, key) ? (key as ArabicFont) : 'Abay');

export const getArabicFontFamily = (key?: string): string => ARABIC_FONT_FAMILY[parseFont(key)];
