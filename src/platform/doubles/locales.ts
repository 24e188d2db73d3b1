import type { DeviceLocale } from '../locales';

let languages: readonly string[] = ['en-US'];
let zone: string | undefined;

/** "de-DE" for a language with its country; an empty list for a device that doesn't tell. */
export function setDeviceLanguages(...next: readonly string[]): void {
  languages = next;
}

/** As after a flight: `Date` keeps to the zone that the app was started in. Without `next` the phone is back in that. */
export function setDeviceZone(next?: string): void {
  zone = next;
}

export function readDeviceLocales(): readonly DeviceLocale[] {
  return languages.map((languageTag) => ({ languageTag, languageCode: languageTag.split('-')[0] ?? null }));
}

export const dateTravels = false;

export const readDeviceZone = (): string => zone ?? new Intl.DateTimeFormat().resolvedOptions().timeZone;
