import { getCalendars, getLocales } from 'expo-localization';

export interface DeviceLocale {
  languageCode: string | null;
  languageTag: string;
}

/** The languages that the user has set on the device, the preferred one first. */
export function readDeviceLocales(): readonly DeviceLocale[] {
  return getLocales();
}

/** The name of the time zone that the device is set to now. */
export const readDeviceZone = (): string => getCalendars()[0]?.timeZone ?? 'UTC';
