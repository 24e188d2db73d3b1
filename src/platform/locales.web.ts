import type { DeviceLocale } from './locales';

/** The languages that the user has set in the browser, the preferred one first. */
export function readDeviceLocales(): readonly DeviceLocale[] {
  return navigator.languages.map((languageTag) => ({ languageTag, languageCode: languageTag.split('-')[0] ?? null }));
}
