/* eslint-disable @typescript-eslint/no-require-imports -- an import would load all tables at the start */
import type { LanguageCode } from '@/i18n/languages';
import type { TranslationTable } from '@/i18n/table';

type TableModule = { default: TranslationTable };

/** The phone has all tables at hand: each is loaded when it is first read, and nobody has to wait for it. */
const tables: Record<LanguageCode, () => TableModule> = {
  tr: () => require('@/i18n/locales/tr'),
  en: () => require('@/i18n/locales/en'),
  ar: () => require('@/i18n/locales/ar'),
  de: () => require('@/i18n/locales/de'),
  fr: () => require('@/i18n/locales/fr'),
  id: () => require('@/i18n/locales/id'),
  ur: () => require('@/i18n/locales/ur'),
  bn: () => require('@/i18n/locales/bn'),
  ms: () => require('@/i18n/locales/ms'),
  fa: () => require('@/i18n/locales/fa'),
};

/** Makes a language's texts ready to be read; undefined if they are. */
export const loadTable = (_: LanguageCode): Promise<void> | undefined => undefined;

const loaded: Partial<Record<LanguageCode, TranslationTable>> = {};

/** A language's texts, as far as they are loaded. */
export const readTable = (language: LanguageCode): TranslationTable => (loaded[language] ??= tables[language]().default);
