import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './project.mjs';

/**
 * The words in Latin letters that stand in a language's tables, and the names that the app holds. Whatever else a user sees or
 * hears in these letters bypasses the tables, unless it came from them or from the backend.
 */
export function knownWords(language) {
  const folder = join(root, 'src/i18n/locales', language);
  const files = [...['constants/appSettings.ts', 'constants/appNames.json', 'constants/quranTables.json', 'i18n/languages.ts'].map((name) => join(root, 'src', name)), ...readdirSync(folder).map((name) => join(folder, name))];
  const texts = files.map((file) => readFileSync(file, 'utf8').replace(/"[\w-]+": (?=["{[])/g, ''));
  return ['Android', ...texts].join(' ').match(/[A-Za-zÀ-ɏ]{2,}/g);
}
