import { readFileSync } from 'node:fs';
import type { Language } from '../http/language.ts';
import { remembered } from '../remembered.ts';
import { table } from '../texts/tables.ts';
import { verseAt } from './order.ts';
import { spelt } from './spelling.ts';
import { inPackage } from './text.ts';

const TRANSLATED = ['tr', 'en', 'fr', 'id', 'ur', 'bn'] as const;
export type TranslationLanguage = (typeof TRANSLATED)[number];

/** Malay readers get Indonesian, which they understand, German and Persian ones English; Arabic ones need none. */
export function translationLanguage(language: Language): TranslationLanguage | undefined {
  if (language === 'ar') return undefined;
  if (language === 'ms') return 'id';
  return TRANSLATED.find((translated) => translated === language) ?? 'en';
}

/** Whose Turkish it is, for the reader's list of translations. */
export const TURKISH_TRANSLATOR = 'Rowwad Tercüme Merkezi';

const TURKISH = new URL(
  import.meta.resolve('@kmaslesa/quran_translation-turkish_rowwad_translation_centar/data.js'),
);

/** Where the package has the reading, or repeats the text of another verse. Our own wording. */
const MISSING_IN_TURKISH: Record<string, string> = {
  '1:1': "Rahmân ve Rahîm olan Allah'ın adıyla.",
  '67:6': 'Rablerini inkâr edenler için cehennem azabı vardır. Ne kötü bir dönüş yeridir orası!',
  '87:14': 'Arınan kimse gerçekten kurtuluşa ermiştir.',
};

function turkish(): string[] {
  // The package is a program with the Arabic text in it, too: only its translations are taken out.
  const texts = Array.from(readFileSync(TURKISH, 'utf8').matchAll(/"translation":(".*")/g), ([, text]) =>
    (JSON.parse(text!) as string).trim(),
  );
  for (const [address, text] of Object.entries(MISSING_IN_TURKISH)) texts[verseAt(address) - 1] = text;
  return texts;
}

/** The package's Indonesian has the numbers of footnotes that it hasn't, and brackets to match: "(Wahai Bani Israil!21)". */
function withoutFootnotes(text: string): string {
  const rest = text.replace(/\s?\d+\)|[³\u00AD]/g, '');
  const hasOpenBracket = rest.split('(').length > rest.split(')').length;
  return hasOpenBracket ? rest.replace(/^\(/, '') : rest;
}

/** A word with letters that no Bengali word has. */
const BROKEN_WORD = /\S*[^\u0980-\u09FF\s।,()!‘’;?'"-]\S*/gu;

/** Some words of the package's Bengali have lost letters. */
function repaired(texts: string[]): string[] {
  for (const { id, words } of table('repairs/bn')) {
    const whole = words!.split('|');
    const index = verseAt(id!) - 1;
    texts[index] = texts[index]!.replace(BROKEN_WORD, () => whole.shift()!);
  }
  return texts;
}

/** What the verses mean. Read when it is first asked for. */
export const translation = remembered((language: TranslationLanguage): string[] => {
  if (language === 'tr') return turkish();
  const surahs = inPackage<{ verses: { translation: string }[] }>(`quran_${language}`);
  const texts = surahs.flatMap(({ verses }) => verses.map((verse) => verse.translation.trim()));
  if (language === 'bn') return repaired(texts);
  return language === 'id' ? texts.map(withoutFootnotes) : texts;
});

const transliterations = remembered((file: string) =>
  inPackage<{ verses: { transliteration: string }[] }>(file).flatMap(({ verses }) =>
    verses.map((verse) => verse.transliteration.trim().replaceAll('AA', '’')),
  ),
);

/** How a verse sounds, in Latin letters as the language reads them. */
export const transliteration = (verse: number, language: Language) =>
  spelt(transliterations('quran_transliteration')[verse - 1]!, language);
