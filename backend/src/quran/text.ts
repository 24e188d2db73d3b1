import { readFileSync } from 'node:fs';
import type { Language } from '../http/language.ts';

type SurahInPackage = {
  name: string;
  transliteration: string;
  translation?: string;
  type: 'meccan' | 'medinan';
  verses: { text: string; transliteration?: string; translation?: string }[];
};

const inPackage = (file: string): SurahInPackage[] =>
  JSON.parse(readFileSync(new URL(import.meta.resolve(`quran-json/dist/${file}.json`)), 'utf8'));

/**
 * The package writes its Arabic for one publisher's own font. In any other font some marks would be
 * wrong and boxes would follow the open tanwins, so they become the marks that Unicode gives them.
 * Never normalise this text: that would put vowels before the shadda.
 */
const MARKS: Record<string, string> = {
  '\u0652': '\u06DF', // silent letter
  '\u06E1': '\u0652', // sukun
  '\u0657': '\u064B', // open tanwins
  '\u065E': '\u064C',
  '\u0656': '\u064D',
  '\u2009': '', // a stray thin space inside a word
  '\u06DE': '', // the app draws its own signs for quarters and prostrations
  '\u06E9': '',
};

const inUnicode = (text: string) =>
  text
    .replace(/[\u0652\u06E1\u0657\u065E\u0656\u2009\u06DE\u06E9]/g, (mark) => MARKS[mark]!)
    .trim();

type VerseInPackage = SurahInPackage['verses'][number];

// All lists of verses are in the order of the Quran: verse 1 of the 6236 stands at index 0.
const eachVerse = (surahs: SurahInPackage[], textOf: (verse: VerseInPackage) => string) =>
  surahs.flatMap(({ verses }) => verses.map(textOf));

function translation(language: string) {
  const surahs = inPackage(`quran_${language}`);
  return {
    surahNames: surahs.map((surah) => surah.translation ?? ''),
    verses: eachVerse(surahs, (verse) => (verse.translation ?? '').trim()),
  };
}

const original = inPackage('quran');

export const arabic = eachVerse(original, ({ text }) => inUnicode(text));

export const transliteration = eachVerse(inPackage('quran_transliteration'), (verse) =>
  (verse.transliteration ?? '').trim().replaceAll('AA', '’'),
);

export const translations = {
  tr: translation('tr'),
  en: translation('en'),
  fr: translation('fr'),
  id: translation('id'),
  ur: translation('ur'),
  bn: translation('bn'),
};
type TranslationLanguage = keyof typeof translations;

/** German, Malay and Persian readers get English; Arabic ones need no translation. */
export function translationLanguage(language: Language): TranslationLanguage | undefined {
  if (language === 'ar') return undefined;
  return Object.hasOwn(translations, language) ? (language as TranslationLanguage) : 'en';
}

// Where the package's names are misspelt, or differ from the app's own list.
const TURKISH_NAMES: Record<number, string> = { 61: 'Saff', 75: 'Kıyame' };

const ARABIC_NAMES: Record<number, string> = {
  14: 'إبراهيم',
  76: 'الإنسان',
  82: 'الانفطار',
  84: 'الانشقاق',
};

/** "Fâtiha" and "A'râf" as the app writes them: "Fatiha", "Araf". */
const plainTurkish = (name: string) =>
  name
    .normalize('NFD')
    .replace(/[\u0302']/g, '')
    .normalize('NFC');

export const surahTexts = original.map((surah, index) => ({
  arabic: ARABIC_NAMES[index + 1] ?? surah.name,
  latin: surah.transliteration,
  turkish: TURKISH_NAMES[index + 1] ?? plainTurkish(translations.tr.surahNames[index]!),
  revealedIn: surah.type === 'meccan' ? 'mekke' : 'medine',
  verseCount: surah.verses.length,
}));

/** What a surah's name means. In Turkish the package only has the name itself. */
export function surahMeaning(surah: number, language: Language): string {
  const translated = translationLanguage(language);
  if (!translated || translated === 'tr') return '';
  return translations[translated].surahNames[surah - 1]!;
}
