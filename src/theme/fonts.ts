/**
 * The Arabic faces, keyed by the family name that styles and the stored Quran settings use.
 * Each file is taken on its own: a package's index would bundle every weight.
 */
export const APP_FONTS: Record<string, number> = {
  // The name is kept for stored settings; the face is an open naskh with every Quranic mark.
  RedovIvuraVivu: require('@expo-google-fonts/noto-naskh-arabic/500Medium/NotoNaskhArabic_500Medium.ttf'),
  'Amiri-Regular': require('@expo-google-fonts/amiri/400Regular/Amiri_400Regular.ttf'),
  'ScheherazadeNew-Regular': require('@expo-google-fonts/scheherazade-new/400Regular/ScheherazadeNew_400Regular.ttf'),
  'NotoSansArabic-Regular': require('@expo-google-fonts/noto-sans-arabic/400Regular/NotoSansArabic_400Regular.ttf'),
};

/** No text uses these yet, so no start waits for them: one that does belongs into `APP_FONTS`. */
export const SPARE_FONTS: Record<string, number> = {
  'Amiri-Bold': require('@expo-google-fonts/amiri/700Bold/Amiri_700Bold.ttf'),
  AmiriQuran: require('@expo-google-fonts/amiri-quran/400Regular/AmiriQuran_400Regular.ttf'),
  'ScheherazadeNew-Bold': require('@expo-google-fonts/scheherazade-new/700Bold/ScheherazadeNew_700Bold.ttf'),
  'NotoSansArabic-Bold': require('@expo-google-fonts/noto-sans-arabic/700Bold/NotoSansArabic_700Bold.ttf'),
};
