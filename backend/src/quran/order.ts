import { getAyahMeta, getSurahMeta, JuzList, PageList, SajdaList } from 'quran-meta/hafs';
import { surahTexts } from './text.ts';

// A verse's number counts through the whole Quran, from 1 to 6236.

export const VERSE_COUNT = 6236;
export const SURAH_COUNT = 114;
export const JUZ_COUNT = 30;
export const PAGE_COUNT = 604;

export type Span = { first: number; last: number };

const surahSpans: Span[] = [];
for (const { verseCount } of surahTexts) {
  const before = surahSpans.at(-1)?.last ?? 0;
  surahSpans.push({ first: before + 1, last: before + verseCount });
}

/** The package's lists have an empty entry before the first part and an end mark after the last. */
const spans = (beginnings: readonly number[], count: number): Span[] =>
  Array.from({ length: count }, (_, index) => ({
    first: beginnings[index + 1]!,
    last: (beginnings[index + 2] ?? VERSE_COUNT + 1) - 1,
  }));

// The app's fourth juz begins at 3:92, the package's at 3:93.
const juzSpans = spans(
  JuzList.map((verse) => (verse === 386 ? 385 : verse)),
  JUZ_COUNT,
);
const pageSpans = spans(PageList, PAGE_COUNT);

export const surahSpan = (surah: number) => surahSpans[surah - 1]!;
export const juzSpan = (juz: number) => juzSpans[juz - 1]!;
export const pageSpan = (page: number) => pageSpans[page - 1]!;

/** The verse's number, or nothing when the surah has no such verse. */
export function verseNumber(surah: number, verseInSurah: number): number | undefined {
  const span = surahSpans[surah - 1];
  const number = (span?.first ?? 0) + verseInSurah - 1;
  return span && verseInSurah >= 1 && number <= span.last ? number : undefined;
}

/** The number of a verse that we name ourselves, as "2:255". */
export function verseAt(address: string): number {
  const [surah = 0, verseInSurah = 0] = address.split(':').map(Number);
  const number = verseNumber(surah, verseInSurah);
  if (!number) throw new Error(`There is no verse ${address}`);
  return number;
}

const indexOfSpan = (list: Span[], verse: number) => list.findIndex(({ last }) => verse <= last);

/** "Tell My servants…", 15:49. The package begins this quarter a verse later than print. */
const LATE_QUARTER = { verse: 1851, quarter: 106 };

type VersePlace = {
  surah: number;
  verseInSurah: number;
  juz: number;
  page: number;
  hizb: number;
  /** The quarter of a hizb, counted through from 1 to 240. */
  quarter: number;
  isProstration: boolean;
};

const places: VersePlace[] = Array.from({ length: VERSE_COUNT }, (_, index) => {
  const number = index + 1;
  const surah = indexOfSpan(surahSpans, number) + 1;
  const meta = getAyahMeta(number as Parameters<typeof getAyahMeta>[0]);
  return {
    surah,
    verseInSurah: number - surahSpan(surah).first + 1,
    juz: indexOfSpan(juzSpans, number) + 1,
    page: meta.page,
    hizb: meta.hizbId,
    quarter: number === LATE_QUARTER.verse ? LATE_QUARTER.quarter : meta.rubAlHizbId,
    isProstration: meta.isSajdahAyah,
  };
});

export const placeOfVerse = (verse: number) => places[verse - 1]!;

export const prostrationVerses: readonly number[] = SajdaList;

export const orderOfRevelation = (surah: number) =>
  getSurahMeta(surah as Parameters<typeof getSurahMeta>[0]).surahOrder;
