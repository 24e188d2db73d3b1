import { APP_NAMES, CONTACT, CREDITS, DESIGN_LANGUAGE, SOCIAL_HANDLE, SUPPORT_EMAIL } from '@/constants/appSettings';
import type contract from './contract.json';
import type { LanguageCode } from './languages';
import { inDigitsOf, pickForm } from './numbers';
import type { TranslationTable } from './table';

/** A text that exists. Keys with a variable part do too: t(`prayers.${prayerKey}`). */
export type TranslationKey = keyof typeof contract;

type TextValue = string | number | null | undefined;
type TextValues = { readonly [placeholder: string]: TextValue };

/** Names that come from the backend may be new to the app: they need a text to fall back on. */
type OpenKey = `${'authErrors' | 'countries' | 'duaCategories'}.${string}`;

export interface Translate {
  (key: 'calendarScreen.weekDays', options: { returnObjects: true }): readonly string[];
  (key: OpenKey, values: TextValues & { defaultValue: string }): string;
  (key: TranslationKey, values?: TextValues): string;
  readonly language: LanguageCode;
  /** A count or a time that stands alone, in the language's own digits. */
  readonly digits: (value: string | number) => string;
}

/** Reads texts from the first table that has them; the later ones aren't asked for before. */
export function createTranslate(language: LanguageCode, ...tables: readonly (() => TranslationTable)[]): Translate {
  const translate = (key: string, options: { readonly [name: string]: TextValue | boolean } = {}) => {
    for (const table of tables) {
      const entry = find(table(), key);
      if (typeof entry === 'string') return fill(fillTokens(entry, language), options, language);
      if (entry && options.returnObjects) return entry;
    }
    return typeof options.defaultValue === 'string' ? fill(options.defaultValue, options, language) : key;
  };
  return Object.assign(translate, { language, digits: (value: string | number) => inDigitsOf(language, String(value)) }) as Translate;
}

function find(table: TranslationTable, key: string): TranslationTable[string] | undefined {
  let entry: TranslationTable[string] | undefined = table;
  for (const name of key.split('.')) {
    if (typeof entry !== 'object' || !Object.hasOwn(entry, name)) return undefined;
    entry = (entry as TranslationTable)[name];
  }
  return entry;
}

/** Puts the app's name and contact details in the place of tokens such as %APP_NAME%. */
export function fillTokens(text: string, language: LanguageCode): string {
  if (!text.includes('%')) return text;
  const values: Record<string, string> = {
    APP_NAME: APP_NAMES[language],
    EMAIL: SUPPORT_EMAIL,
    WEBSITE: CONTACT.website,
    INSTAGRAM: `@${SOCIAL_HANDLE}`,
    TWITTER: `@${SOCIAL_HANDLE}`,
    CREDIT: CREDITS[language],
    DESIGN_LANGUAGE,
  };
  return text.replace(/%([A-Z_]+)%/g, (token, name) => values[name] ?? token);
}

/**
 * "{{time}}" takes the value, "{{count:# day|# days}}" the form that goes with it.
 * A placeholder that isn't among the values stays: notifications fill theirs later.
 */
export function fill(text: string, values: object, language: LanguageCode): string {
  if (!text.includes('{{')) return text;
  return text.replace(/\{\{(\w+)(?::([^}]+))?\}\}/g, (placeholder, name: string, forms?: string) => {
    if (!Object.hasOwn(values, name)) return placeholder;
    const value = (values as TextValues)[name] ?? '';
    const written = inDigitsOf(language, String(value));
    return forms ? pickForm(language, forms, Number(value)).replace('#', () => written) : written;
  });
}
