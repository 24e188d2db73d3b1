// By the key that the Quran settings keep, in the order in which they are offered.

/** The names that `theme/fonts` registers the faces under. */
export const ARABIC_FONT_FAMILY = {
  Abay: 'RedovIvuraVivu',
  Amiri: 'Amiri-Regular',
  ScheherazadeNew: 'ScheherazadeNew-Regular',
  NotoSansArabic: 'NotoSansArabic-Regular',
} as const;
export type ArabicFont = keyof typeof ARABIC_FONT_FAMILY;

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
