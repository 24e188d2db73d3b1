import { type DeviceLocale, readDeviceLocales } from '@/platform/locales';
import { isLanguageCode, type LanguageCode } from './languages';

let cached: readonly DeviceLocale[] | undefined;

/** The device's locales as they were first read, or read again by `refreshLocales`. */
export function getCachedLocales(): readonly DeviceLocale[] {
  return (cached ??= readDeviceLocales());
}

/** The user may have changed them while the app was away. */
export function refreshLocales(): void {
  try {
    cached = readDeviceLocales();
  } catch {
    // The locales that were read before still hold.
  }
}

/** The first of the device's languages that the app speaks, else English. */
export function resolveDeviceLanguage(): LanguageCode {
  try {
    for (const { languageCode } of getCachedLocales()) {
      const code = languageCode?.toLowerCase().split('-')[0];
      // Older phones still give Indonesian its former code.
      const language = code === 'in' ? 'id' : code;
      if (isLanguageCode(language)) return language;
    }
  } catch {
    // A device that doesn't tell gets the fallback as well.
  }
  return 'en';
}
