import tables from '@/constants/quranTables.json';
import { clamp } from './clamp';

/** Verses are numbered through the whole Quran, from 1 to 6236; surahs, juzs and pages from 1. */
export const VERSE_COUNT = 6236;
export const SURAH_COUNT = 114;
export const JUZ_COUNT = 30;
export const PAGE_COUNT = 604;

/** The verse counts by surah number; nothing stands at 0. */
export const SURAH_AYETS: readonly number[] = [0, ...tables.verseCounts];

/** How many verses come before each surah. */
const SURAH_OFFSETS: readonly number[] = tables.verseCounts.reduce(
  (offsets, count) => [...offsets, offsets.at(-1)! + count],
  [0, 0],
);

type Span = readonly [first: number, last: number];

const toSpans = (firstVerses: readonly number[]): readonly Span[] =>
  firstVerses.map((first, index) => [first, (firstVerses[index + 1] ?? VERSE_COUNT + 1) - 1]);

/** From juz 1 on. */
export const JUZ_BOUNDARIES = toSpans(tables.juzFirstVerses);
/** The pages of the printed mushaf, from page 1 on. */
export const PAGE_BOUNDARIES = toSpans(tables.pageFirstVerses);

const indexOfSpan = (spans: readonly Span[], verse: number) => spans.findIndex((span) => verse <= span[1]);

/** The pages on which the juzs begin, from juz 1 on. */
export const JUZ_START_PAGES: readonly number[] = JUZ_BOUNDARIES.map(([first]) => indexOfSpan(PAGE_BOUNDARIES, first) + 1);

/** Whether it was revealed in Medina; the others were in Mecca. */
export const isMedinan = (surah: number): boolean => tables.medinanSurahs.includes(surah);

export const getSurahArabicName = (surah: number): string => tables.surahTitles[surah - 1] ?? '';

/** From 1 to 6236, in the order of the mushaf. */
export type GlobalVerseNumber = number;

export interface VerseAddress {
  surahId: number;
  verseNumber: number;
}

/** Where the surah doesn't exist, the first verse of all; the verse isn't checked. */
export function getGlobalVerseNumber(surah: number, verse: number): GlobalVerseNumber {
  return surah >= 1 && surah <= SURAH_COUNT ? SURAH_OFFSETS[surah]! + verse : 1;
}

export interface VerseLocation extends VerseAddress {
  juzNumber: number;
  /** Of the printed mushaf. */
  pageNumber: number;
}

/** Numbers beyond the ends stand for the first or the last verse. */
export function resolveGlobalVerse(globalVerse: GlobalVerseNumber): VerseLocation {
  const verse = clamp(globalVerse, 1, VERSE_COUNT);
  const surahId = SURAH_OFFSETS.findLastIndex((offset, surah) => surah >= 1 && verse > offset);
  return {
    surahId,
    verseNumber: verse - SURAH_OFFSETS[surahId]!,
    juzNumber: indexOfSpan(JUZ_BOUNDARIES, verse) + 1,
    pageNumber: indexOfSpan(PAGE_BOUNDARIES, verse) + 1,
  };
}
