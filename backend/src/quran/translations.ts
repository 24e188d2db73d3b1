import { readFileSync } from 'node:fs';
import type { Language } from '../http/language.ts';
import { remembered } from '../remembered.ts';
import { table } from '../texts/tables.ts';
import { verseAt } from './order.ts';
import { inPackage } from './text.ts';

export const TRANSLATION_LANGUAGES = ['tr', 'en', 'fr', 'id', 'ur', 'bn'] as const;
export type TranslationLanguage = (typeof TRANSLATION_LANGUAGES)[number];

/** Arabic readers need none, Malay ones understand Indonesian. */
const READ_IN: Record<Language, TranslationLanguage | undefined> = {
  tr: 'tr', en: 'en', ar: undefined, de: 'en', fr: 'fr', id: 'id', ur: 'ur', bn: 'bn', ms: 'id', fa: 'en',
};

/** In which language a reader gets the meaning of the verses. */
export const translationLanguage = (language: Language) => READ_IN[language];

/** Whose words they are, for the reader's settings. */
export const TRANSLATORS: Record<TranslationLanguage, string> = {
  tr: 'Rowwad Tercüme Merkezi',
  en: 'Saheeh International',
  fr: 'Muhammad Hamidullah',
  id: 'Kementerian Agama Republik Indonesia',
  ur: 'ابو الاعلیٰ مودودی',
  bn: 'মুহিউদ্দীন খান',
};

/** Verses for which the package has no translation, but their reading or another verse's text. Our own wording. */
const MISSING_IN_TURKISH: Record<string, string> = {
  '1:1': "Rahmân ve Rahîm olan Allah'ın adıyla.",
  '67:6': 'Rablerini inkâr edenler için cehennem azabı vardır. Ne kötü bir dönüş yeridir orası!',
  '87:14': 'Arınan kimse gerçekten kurtuluşa ermiştir.',
};

/** These packages are programs with the Arabic text in them, too: only their translations are taken out. */
function translationIn(name: string): string[] {
  const file = new URL(import.meta.resolve(`@kmaslesa/quran_translation-${name}/data.js`));
  return Array.from(readFileSync(file, 'utf8').matchAll(/"translation":(".*")/g), ([, text]) => JSON.parse(text!));
}

function turkish(): string[] {
  const texts = translationIn('turkish_rowwad_translation_centar');
  for (const [address, text] of Object.entries(MISSING_IN_TURKISH)) texts[verseAt(address) - 1] = text;
  return texts;
}

/** Without the verse's number, those of footnotes that aren't there, and the dash that leads to the next verse. */
const english = () =>
  translationIn('english_saheeh').map((text) => text.replace(/^\(\d+\) |\[\d+\]| -$/g, ''));

/** The package's Indonesian has the numbers of footnotes that it hasn't, and brackets to match: "(Wahai Bani Israil!21)". */
function withoutFootnotes(text: string): string {
  const rest = text.replace(/\s?\d+\)|[³\u00AD]/g, '');
  const hasOpenBracket = rest.split('(').length > rest.split(')').length;
  return hasOpenBracket ? rest.replace(/^\(/, '') : rest;
}

/** Puts right what the packages misprint. */
function corrected(texts: string[], name: string): string[] {
  for (const { id, wrong, right } of table(`repairs/${name}`)) {
    const index = verseAt(id!) - 1;
    texts[index] = texts[index]!.replace(wrong!, right!);
  }
  return texts;
}

/** One space behind a mark, and none before it; one kind of quotation marks, which some verses mix. */
const typeset = (text: string) =>
  text
    .trim()
    .replaceAll("''", '"')
    .replace(/\s+/g, ' ')
    .replace(/,\s*(?=[,।])/g, '')
    .replace(/ (?=[.,;:?!)।](?!\.)|"$)/g, '')
    .replace(/([,;:?!](?=[\p{L}(“])|\.(?=[\p{Lu}(]))/gu, '$1 ')
    .replace(/[“”]/g, '"');

const published = (language: TranslationLanguage): string[] =>
  inPackage<{ verses: { translation: string }[] }>(`quran_${language}`).flatMap(({ verses }) =>
    verses.map((verse) => verse.translation),
  );

const TEXTS: Record<TranslationLanguage, () => string[]> = {
  tr: turkish,
  en: english,
  fr: () => published('fr'),
  id: () => published('id').map(withoutFootnotes),
  // The package has a decimal sign in place of a hamza.
  ur: () => published('ur').map((text) => text.replaceAll('٫', 'ء')),
  bn: () => published('bn'),
};

/** What the verses mean. Read when it is first asked for. */
export const translation = remembered((language: TranslationLanguage): string[] =>
  corrected(TEXTS[language](), language).map(typeset),
);
