import { resolveDeviceLanguage } from './deviceLanguage';
import type { LanguageCode } from './languages';
import ar from './locales/ar';
import bn from './locales/bn';
import de from './locales/de';
import en from './locales/en';
import fa from './locales/fa';
import fr from './locales/fr';
import id from './locales/id';
import ms from './locales/ms';
import tr from './locales/tr';
import ur from './locales/ur';
import { createTranslate, type Translate } from './translate';

const translators: Record<LanguageCode, Translate> = {
  tr: createTranslate(tr, en),
  en: createTranslate(en),
  ar: createTranslate(ar, en),
  de: createTranslate(de, en),
  fr: createTranslate(fr, en),
  id: createTranslate(id, en),
  ur: createTranslate(ur, en),
  bn: createTranslate(bn, en),
  ms: createTranslate(ms, en),
  fa: createTranslate(fa, en),
};

const listeners = new Set<() => void>();
let language = resolveDeviceLanguage();

/** The texts for code outside components; components use `useTranslation`. */
export const i18n = {
  get language(): LanguageCode {
    return language;
  },
  /** Reads in the language of this moment: don't keep texts for later. */
  get t(): Translate {
    return translators[language];
  },
  async changeLanguage(next: LanguageCode): Promise<void> {
    language = next;
    listeners.forEach((listener) => listener());
  },
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};
