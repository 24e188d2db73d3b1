import type { DeviceLocale } from './locales';

/** The languages that the user has set in the browser, the preferred one first. */
export function readDeviceLocales(): readonly DeviceLocale[] {
  return navigator.languages.map((languageTag) => ({ languageTag, languageCode: languageTag.split('-')[0] ?? null }));
}

export const dateTravels: boolean = true;

/** The name of the time zone that the device is set to now. */
// eslint-disable-next-line no-restricted-syntax -- Only the zone's name is read, no time.
export const readDeviceZone = (): string => new Intl.DateTimeFormat().resolvedOptions().timeZone;
