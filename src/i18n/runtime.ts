/* eslint-disable @typescript-eslint/no-require-imports -- an import would load all ten tables at the start: some 30 ms more in a fast browser */
import { createSignal } from '@/utils/signal';
import { resolveDeviceLanguage } from './deviceLanguage';
import type { LanguageCode } from './languages';
import type { TranslationTable } from './table';
import { createTranslate, type Translate } from './translate';

type TableModule = { default: TranslationTable };

/** Each is loaded when it is first read, at once and without waiting. */
const tables: Record<LanguageCode, () => TableModule> = {
  tr: () => require('./locales/tr'),
  en: () => require('./locales/en'),
  ar: () => require('./locales/ar'),
  de: () => require('./locales/de'),
  fr: () => require('./locales/fr'),
  id: () => require('./locales/id'),
  ur: () => require('./locales/ur'),
  bn: () => require('./locales/bn'),
  ms: () => require('./locales/ms'),
  fa: () => require('./locales/fa'),
};

const translateInto = (language: LanguageCode): Translate =>
  createTranslate(
    () => tables[language]().default,
    () => tables.en().default,
  );

const changed = createSignal();
let language = resolveDeviceLanguage();
let t = translateInto(language);

/** The texts for code outside components; components use `useTranslation`. */
export const i18n = {
  get language(): LanguageCode {
    return language;
  },
  /** Reads in the language of this moment: don't keep texts for later. */
  get t(): Translate {
    return t;
  },
  async changeLanguage(next: LanguageCode): Promise<void> {
    if (next === language) return;
    language = next;
    t = translateInto(next);
    changed.emit();
  },
  subscribe: changed.subscribe,
};
