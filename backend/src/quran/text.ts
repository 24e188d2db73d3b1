import { readFileSync } from 'node:fs';
import { remembered } from '../remembered.ts';

/** A file of the package, in which all surahs stand in their order. */
export const inPackage = <T>(file: string): T[] =>
  JSON.parse(readFileSync(new URL(import.meta.resolve(`quran-json/dist/${file}.json`)), 'utf8'));

type SurahInPackage = {
  name: string;
  transliteration: string;
  type: 'meccan' | 'medinan';
  verses: { text: string }[];
};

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

/** Three signs that the package has lost or put in the wrong place, and five times two words that it has joined. */
const MISPRINTS: Record<string, { wrong: string; right: string }> = {
  // A sukun on the hamza.
  '2:72': { wrong: '\u0654', right: '\u0654\u0652' },
  // A small waw with its madda, for a long "u".
  '17:7': { wrong: 'سُـ', right: 'سُـ\u06E5\u0653ـ' },
  // The small seen stands below its letter: the letter above is the one that most recite.
  '52:37': { wrong: '\u06DC', right: '\u06E3' },
  '15:7': { wrong: 'وْمَا', right: 'وْ مَا' },
  '27:20': { wrong: 'مَالِ', right: 'مَا لِ' },
  '36:22': { wrong: 'مَالِ', right: 'مَا لِ' },
  '37:164': { wrong: 'مَامِ', right: 'مَا مِ' },
  '41:47': { wrong: ' مَامِ', right: ' مَا مِ' },
};

function asPrinted(text: string, address: string): string {
  const misprint = MISPRINTS[address];
  return misprint ? text.replace(misprint.wrong, misprint.right) : text;
}

const original = inPackage<SurahInPackage>('quran');

// All lists of verses are in the order of the Quran: verse 1 of the 6236 stands at index 0.

export const arabic = original.flatMap(({ verses }, surah) =>
  verses.map(({ text }, verse) => asPrinted(inUnicode(text), `${surah + 1}:${verse + 1}`)),
);

// Where the package's names are misspelt, or differ from the app's own list.
const TURKISH_NAMES: Record<number, string> = { 61: 'Saff', 75: 'Kıyame' };

const LATIN_NAMES: Record<number, string> = {
  21: 'Al-Anbiya',
  42: 'Ash-Shura',
  61: 'As-Saff',
  93: 'Ad-Duha',
};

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

/** What each surah is called in a language: in Turkish its name, in the others what that means. */
export const surahNamesIn = remembered((language: string) =>
  inPackage<{ translation: string }>(`chapters/${language}/index`).map(({ translation }) => translation),
);

export const surahTexts = original.map((surah, index) => ({
  arabic: ARABIC_NAMES[index + 1] ?? surah.name,
  latin: LATIN_NAMES[index + 1] ?? surah.transliteration,
  turkish: TURKISH_NAMES[index + 1] ?? plainTurkish(surahNamesIn('tr')[index]!),
  revealedIn: surah.type === 'meccan' ? 'mekke' : 'medine',
  verseCount: surah.verses.length,
}));
