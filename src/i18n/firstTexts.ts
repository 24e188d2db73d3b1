import type { LanguageCode } from './languages';
import ar from './locales/ar/first.json';
import bn from './locales/bn/first.json';
import de from './locales/de/first.json';
import en from './locales/en/first.json';
import fa from './locales/fa/first.json';
import fr from './locales/fr/first.json';
import id from './locales/id/first.json';
import ms from './locales/ms/first.json';
import tr from './locales/tr/first.json';
import ur from './locales/ur/first.json';
import type { TranslationTable } from './table';

/** What the first picture says. It doesn't wait for a whole table. */
export const FIRST_TEXTS: Record<LanguageCode, TranslationTable> = { tr, en, ar, de, fr, id, ur, bn, ms, fa };
