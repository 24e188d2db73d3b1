import type { LanguageCode } from '@/i18n/languages';
import appNames from './appNames.json';

/** The app is listed under a name of its own in each language. As JSON, since Android's build reads them, too. */
export const APP_NAMES: Record<LanguageCode, string> = appNames;

/** Placeholders: fill in the publisher's own before a release. */
export const SUPPORT_EMAIL = 'support@example.com';
/** The same in both networks, without its at sign. */
export const SOCIAL_HANDLE = 'example';
export const CONTACT = {
  /** Without scheme, as it is shown. */
  website: 'www.example.com',
  instagramHost: 'www.instagram.com',
  twitterHost: 'x.com',
} as const;

const MAKER = 'Example Studio';

export const CREDITS: Record<LanguageCode, string> = {
  tr: `${MAKER} tarafından geliştirildi`,
  en: `Made by ${MAKER}`,
  ar: `من تطوير ${MAKER}`,
  de: `Entwickelt von ${MAKER}`,
  fr: `Développé par ${MAKER}`,
  id: `Dibuat oleh ${MAKER}`,
  ur: `${MAKER} کی پیشکش`,
  bn: `তৈরি করেছে ${MAKER}`,
  ms: `Dibangunkan oleh ${MAKER}`,
  fa: `ساختهٔ ${MAKER}`,
};

export const DESIGN_LANGUAGE = 'Example Design 1.0';
