import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './project.mjs';

const OTHER_LETTERS = ['ar', 'fa', 'ur', 'bn'];
/** Arabic and Urdu readers write 0 to 9 in most places. */
export const hasOwnDigits = (language) => ['fa', 'bn'].includes(language);

/**
 * The Latin words that somebody who reads other letters may come upon in the app, names above all. Whatever else they see
 * in Latin letters bypasses the tables. Undefined for a language that is written in them: there nothing tells.
 */
export function knownWords(language) {
  if (!OTHER_LETTERS.includes(language)) return undefined;
  const folder = join(root, 'src/i18n/locales', language);
  const files = [join(root, 'src/constants/appSettings.ts'), ...readdirSync(folder).map((name) => join(folder, name))];
  return ['Android', ...files.map((file) => readFileSync(file, 'utf8'))].join(' ').match(/[A-Za-zÀ-ɏ]{2,}/g);
}
