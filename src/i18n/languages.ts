export type LanguageCode = 'tr' | 'en' | 'ar' | 'de' | 'fr' | 'id' | 'ur' | 'bn' | 'ms' | 'fa';

export interface LanguageInfo {
  code: LanguageCode;
  /** In English. */
  name: string;
  nativeName: string;
  flag: string;
  rtl: boolean;
}

/** In the order of the language picker. */
export const SUPPORTED_LANGUAGES: readonly [LanguageInfo, ...LanguageInfo[]] = [
  { code: 'tr', name: 'Turkish', nativeName: 'Türkçe', flag: '🇹🇷', rtl: false },
  { code: 'en', name: 'English', nativeName: 'English', flag: '🇬🇧', rtl: false },
  { code: 'ar', name: 'Arabic', nativeName: 'العربية', flag: '🇸🇦', rtl: true },
  { code: 'de', name: 'German', nativeName: 'Deutsch', flag: '🇩🇪', rtl: false },
  { code: 'fr', name: 'French', nativeName: 'Français', flag: '🇫🇷', rtl: false },
  { code: 'id', name: 'Indonesian', nativeName: 'Bahasa Indonesia', flag: '🇮🇩', rtl: false },
  { code: 'ur', name: 'Urdu', nativeName: 'اردو', flag: '🇵🇰', rtl: true },
  { code: 'bn', name: 'Bengali', nativeName: 'বাংলা', flag: '🇧🇩', rtl: false },
  { code: 'ms', name: 'Malay', nativeName: 'Bahasa Melayu', flag: '🇲🇾', rtl: false },
  { code: 'fa', name: 'Persian', nativeName: 'فارسی', flag: '🇮🇷', rtl: true },
];

export function isLanguageCode(value: unknown): value is LanguageCode {
  return SUPPORTED_LANGUAGES.some(({ code }) => code === value);
}

export function isRTLLanguage(language: LanguageCode): boolean {
  return SUPPORTED_LANGUAGES.some(({ code, rtl }) => rtl && code === language);
}
