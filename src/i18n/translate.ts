import type contract from './contract.json';
import type { TranslationTable } from './table';

/** A text that exists. Keys with a variable part do too: t(`prayers.${prayerKey}`). */
export type TranslationKey = keyof typeof contract;

type TextValue = string | number | null | undefined;
type TextValues = { readonly [placeholder: string]: TextValue };

/** Names that come from the backend may be new to the app: they need a text to fall back on. */
type OpenKey = `${'authErrors' | 'duaCategories'}.${string}`;

export interface Translate {
  (key: 'calendarScreen.weekDays', options: { returnObjects: true }): readonly string[];
  (key: OpenKey, values: TextValues & { defaultValue: string }): string;
  (key: TranslationKey, values?: TextValues): string;
}

/** Reads texts from the first table that has them; the later ones aren't asked for before. */
export function createTranslate(...tables: readonly (() => TranslationTable)[]): Translate {
  const translate = (key: string, options: { readonly [name: string]: TextValue | boolean } = {}) => {
    for (const table of tables) {
      const entry = find(table(), key);
      if (typeof entry === 'string') return fill(entry, options);
      if (entry && options.returnObjects) return entry;
    }
    return typeof options.defaultValue === 'string' ? fill(options.defaultValue, options) : key;
  };
  return translate as Translate;
}

function find(table: TranslationTable, key: string): TranslationTable[string] | undefined {
  let entry: TranslationTable[string] | undefined = table;
  for (const name of key.split('.')) {
    if (typeof entry !== 'object' || !Object.hasOwn(entry, name)) return undefined;
    entry = (entry as TranslationTable)[name];
  }
  return entry;
}

/** A placeholder that isn't among the values stays: notifications fill theirs later. */
function fill(text: string, values: object): string {
  if (!text.includes('{{')) return text;
  return text.replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String((values as TextValues)[name] ?? '') : placeholder,
  );
}
