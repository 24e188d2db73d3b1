import type { LanguageCode } from '@/i18n/languages';
import type { TranslationTable } from '@/i18n/table';

type TableModule = { default: TranslationTable };

/** Each table is a file of its own, fetched for whoever reads the language. */
const files: Record<LanguageCode, () => Promise<TableModule>> = {
  tr: () => import('@/i18n/locales/tr'),
  en: () => import('@/i18n/locales/en'),
  ar: () => import('@/i18n/locales/ar'),
  de: () => import('@/i18n/locales/de'),
  fr: () => import('@/i18n/locales/fr'),
  id: () => import('@/i18n/locales/id'),
  ur: () => import('@/i18n/locales/ur'),
  bn: () => import('@/i18n/locales/bn'),
  ms: () => import('@/i18n/locales/ms'),
  fa: () => import('@/i18n/locales/fa'),
};
const tables: Partial<Record<LanguageCode, TranslationTable>> = {};
const NOTHING: TranslationTable = {};

/** Makes a language's texts ready to be read; undefined if they are. */
export function loadTable(language: LanguageCode): Promise<void> | undefined {
  if (tables[language]) return undefined;
  return files[language]().then((file) => void (tables[language] = file.default));
}

/** A language's texts, as far as they are loaded. */
export const readTable = (language: LanguageCode): TranslationTable => tables[language] ?? NOTHING;
