/** Tells screen readers and browsers which language a text is in. */
export const inArabic = { lang: 'ar', accessibilityLanguage: 'ar' };
