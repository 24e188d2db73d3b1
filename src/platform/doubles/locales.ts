import type { DeviceLocale } from '../locales';

let languages: readonly string[] = ['en-US'];

/** "de-DE" for a language with its country; an empty list for a device that doesn't tell. */
export function setDeviceLanguages(...next: readonly string[]): void {
  languages = next;
}

export function readDeviceLocales(): readonly DeviceLocale[] {
  return languages.map((languageTag) => ({ languageTag, languageCode: languageTag.split('-')[0] ?? null }));
}
