import type { Ctx } from './context.ts';

export const LANGUAGES = ['tr', 'en', 'ar', 'de', 'fr', 'id', 'ur', 'bn', 'ms', 'fa'] as const;
export type Language = (typeof LANGUAGES)[number];

const known = (text: string | undefined): Language =>
  LANGUAGES.find((language) => text?.slice(0, 2).toLowerCase() === language) ?? 'tr';

export function headerLanguage(c: Ctx): Language {
  // Whoever keeps replies must not hand this one to a reader of another language.
  c.header('Vary', 'Accept-Language');
  return known(c.req.header('Accept-Language'));
}

/** Content requests carry no header of ours: a browser's own Accept-Language must not count. */
export const queryLanguage = (c: Ctx) => known(c.req.query('lang'));
