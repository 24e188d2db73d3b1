// By the key that the Quran settings keep, in the order in which they are offered.

/** The names that `theme/fonts` registers the faces under. */
export const ARABIC_FONT_FAMILY = {
  Abay: 'RedovIvuraVivu',
  Amiri: 'Amiri-Regular',
  ScheherazadeNew: 'ScheherazadeNew-Regular',
  NotoSansArabic: 'NotoSansArabic-Regular',
} as const;
export type ArabicFont = keyof typeof ARABIC_FONT_FAMILY;

/** Names, the same in every language. */
export const ARABIC_FONT_LABELS: Record<ArabicFont, string> = {
  Abay: 'Kuran Kerim (Abay)',
  Amiri: 'Amiri (Klasik)',
  ScheherazadeNew: 'Şeherazad',
  NotoSansArabic: 'Noto Sans',
};

export const ARABIC_FONT_PREVIEW = 'بِسْمِ اللَّهِ الرَّحْمٰنِ الرَّحِيمِ';

/** The first family where the key is unknown. */
export function getArabicFontFamily(key?: string): string {
  return Object.hasOwn(ARABIC_FONT_FAMILY, key ?? '') ? ARABIC_FONT_FAMILY[key as ArabicFont] : ARABIC_FONT_FAMILY.Abay;
}
