import type { Language } from '../http/language.ts';
import { wording } from '../texts/tables.ts';
import {
  JUZ_COUNT,
  juzSpan,
  orderOfRevelation,
  PAGE_COUNT,
  pageSpan,
  placeOfVerse,
  prostrationVerses,
  type Span,
} from './order.ts';
import { reading } from './readings.ts';
import { surahName } from './surahNames.ts';
import { tajweed } from './tajweed.ts';
import { arabic, surahNamesIn, surahTexts } from './text.ts';
import { translation, translationLanguage, TRANSLATORS } from './translations.ts';

// The fields of the replies made here bear the names under which the app reads them.

// Many scholars call only these four prostrations a duty; the Hanafi school counts fourteen.
const OBLIGATORY = ['32:15', '41:38', '53:62', '96:19'];
const PROSTRATION = { obligatory: 1, recommended: 2 };

/** What a surah's name means. Where the package doesn't tell, we do. */
export function surahMeaning(surah: number, language: Language): string {
  const own = wording('surahs', String(surah), language).meaning;
  const translated = translationLanguage(language);
  return own ?? (translated ? surahNamesIn(translated)[surah - 1]! : '');
}

const readings: Partial<Record<Language, string[]>> = {};

const readingOfVerse = (number: number, language: Language) =>
  ((readings[language] ??= [])[number] ??= reading(arabic[number - 1]!, language));

export function verse(number: number, language: Language) {
  const place = placeOfVerse(number);
  const translated = translationLanguage(language);
  const isObligatory = OBLIGATORY.includes(`${place.surah}:${place.verseInSurah}`);
  return {
    id: number,
    sure_id: place.surah,
    sure_adi: surahName(place.surah, language),
    ayet_no: place.verseInSurah,
    arapca: arabic[number - 1]!,
    okunus: readingOfVerse(number, language),
    meal: translated ? translation(translated)[number - 1]! : '',
    ...(translated && { cevirmen: TRANSLATORS[translated] }),
    cuz: place.juz,
    sayfa: place.page,
    hizb: place.hizb,
    rub: place.quarter,
    secde: place.isProstration,
    ...(place.isProstration && {
      secde_type: isObligatory ? PROSTRATION.obligatory : PROSTRATION.recommended,
    }),
  };
}

/** The verses of the day have a wording of their own where the Quran can't be had in the language. */
export function chosenVerse(number: number, language: Language) {
  const chosen = verse(number, language);
  const { text } = wording('verses', `${chosen.sure_id}:${chosen.ayet_no}`, language);
  return text ? { ...chosen, meal: text, cevirmen: undefined } : chosen;
}

/** "Al-Baqarah, 255", with the comma and the digits of the language. */
export function reference({ sure_adi, ayet_no }: ReturnType<typeof verse>, language: Language): string {
  const comma = /^\p{Script=Arabic}/u.test(sure_adi) ? '،' : ',';
  // The app writes Arabic with 0 to 9.
  const number = language === 'ar' ? ayet_no : ayet_no.toLocaleString(language);
  return `${sure_adi}${comma} ${number}`;
}

const marked: string[] = [];

/** Verses for reading, with the rules of recitation marked in their Arabic. */
export const versesToRead = ({ first, last }: Span, language: Language) =>
  Array.from({ length: last - first + 1 }, (_, index) => {
    const read = verse(first + index, language);
    return { ...read, arabic_tajweed: (marked[read.id] ??= tajweed(read.arapca)) };
  });

export const prostrations = (language: Language) =>
  prostrationVerses.map((number) => verse(number, language));

export function surah(number: number, language: Language) {
  const { latin, arabic: inArabic, revealedIn, verseCount } = surahTexts[number - 1]!;
  return {
    id: number,
    adi_turkce: surahName(number, language),
    latin,
    adi_arapca: inArabic,
    inis_yeri: revealedIn,
    ayet_sayisi: verseCount,
    nuzul_sirasi: orderOfRevelation(number),
    anlam_tr: surahMeaning(number, language),
  };
}

export const allSurahs = (language: Language) =>
  surahTexts.map((_, index) => surah(index + 1, language));

function part(number: number, { first, last }: Span) {
  const start = placeOfVerse(first);
  const end = placeOfVerse(last);
  return {
    number,
    startSurah: start.surah,
    startVerse: start.verseInSurah,
    endSurah: end.surah,
    endVerse: end.verseInSurah,
  };
}

export const juz = (number: number) => part(number, juzSpan(number));

export const allJuzs = () => Array.from({ length: JUZ_COUNT }, (_, index) => juz(index + 1));

/** A page of the printed mushaf, with the juz in which it begins. */
export function page(number: number) {
  const span = pageSpan(number);
  return { ...part(number, span), juz: placeOfVerse(span.first).juz };
}

export const allPages = () => Array.from({ length: PAGE_COUNT }, (_, index) => page(index + 1));
