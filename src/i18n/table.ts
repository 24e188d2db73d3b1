import { APP_NAMES, CONTACT, CREDITS, DESIGN_LANGUAGE } from '@/constants/appSettings';
import type { LanguageCode } from './languages';

export interface TranslationTable {
  readonly [key: string]: string | readonly string[] | TranslationTable;
}

/** The files that translators write, by theme. */
interface Themes {
  [theme: string]: TranslationTable;
  // Only these name the app and its maker: to look for tokens in all of them would slow the start.
  home: TranslationTable;
  settings: TranslationTable;
  legal: TranslationTable;
}

/** A language's whole table, with the app's name and contact details in the place of tokens such as %APP_NAME%. */
export function createTable(language: LanguageCode, { home, settings, legal, ...others }: Themes): TranslationTable {
  return Object.assign({}, ...Object.values(others), fillTokens(language, { ...home, ...settings, ...legal }));
}

function fillTokens(language: LanguageCode, table: TranslationTable): TranslationTable {
  const values: Record<string, string> = {
    APP_NAME: APP_NAMES[language],
    EMAIL: CONTACT.email,
    WEBSITE: CONTACT.website,
    INSTAGRAM: CONTACT.instagram,
    TWITTER: CONTACT.twitter,
    CREDIT: CREDITS[language],
    DESIGN_LANGUAGE,
  };
  const fill = (entry: TranslationTable[string]): TranslationTable[string] => {
    if (typeof entry === 'string') {
      return entry.includes('%') ? entry.replace(/%([A-Z_]+)%/g, (token, name) => values[name] ?? token) : entry;
    }
    return Array.isArray(entry) ? entry : fillAll(entry as TranslationTable);
  };
  const fillAll = (entries: TranslationTable): TranslationTable =>
    Object.fromEntries(Object.entries(entries).map(([key, entry]) => [key, fill(entry)]));
  return fillAll(table);
}
