import { getCalendars, getLocales } from 'expo-localization';

export interface DeviceLocale {
  languageCode: string | null;
  languageTag: string;
}

/** The languages that the user has set on the device, the preferred one first. */
export function readDeviceLocales(): readonly DeviceLocale[] {
  return getLocales();
}

/** Whether `Date` goes by the zone that the device is set to now. On the phone it keeps to the one that the app was started in. */
export const dateTravels: boolean = false;

/** The name of the time zone that the device is set to now. */
export const readDeviceZone = (): string => getCalendars()[0]?.timeZone ?? 'UTC';
