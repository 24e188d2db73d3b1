import { type LanguageCode, SUPPORTED_LANGUAGES } from '@/i18n/languages';
import { isLayoutRTL, setNextLayoutDirection } from '@/platform/direction';

export function isRTLLanguage(language: LanguageCode): boolean {
  return SUPPORTED_LANGUAGES.some(({ code, rtl }) => rtl && code === language);
}

/** Whether the two languages are laid out in different directions. */
export function needsRestart(from: LanguageCode, to: LanguageCode): boolean {
  return isRTLLanguage(from) !== isRTLLanguage(to);
}

/** Has the next start lay out in the language's direction; tells whether that differs from the running layout. */
export function applyRTLFlags(language: LanguageCode): boolean {
  const rtl = isRTLLanguage(language);
  setNextLayoutDirection(rtl);
  return rtl !== isLayoutRTL();
}

export function syncRTLOnBoot(language: LanguageCode): void {
  applyRTLFlags(language);
}

/** A verse's translation has nothing to add where the interface is Arabic. */
export function shouldShowMeal(language: LanguageCode): boolean {
  return language !== 'ar';
}

/** Whoever reads Arabic script needs no transliteration. */
export function shouldShowOkunus(language: LanguageCode): boolean {
  return !isRTLLanguage(language);
}
