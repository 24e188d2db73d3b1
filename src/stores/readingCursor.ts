import { getGlobalVerseNumber, type GlobalVerseNumber, resolveGlobalVerse, SURAH_AYETS, type VerseAddress } from '@/utils/verseIndex';
import type { EntryContext } from './readingMarks';

export type CursorMode = 'manual' | 'video' | 'audio';

/** Where the user is in the Quran. */
export interface ReadingCursor extends VerseAddress {
  globalVerse: GlobalVerseNumber;
  juzNumber: number;
  pageNumber: number;
  entryContext: EntryContext;
  scrollVerseNumber: number;
  scrollVerseOffset: number;
  mode: CursorMode;
  audioPositionMs: number;
  timestamp: number;
  // The verse of the last move by hand, by the recitation and by a mark; zero when there was none.
  scrollSurahId: number;
  scrollVerseNo: number;
  scrollTimestamp: number;
  audioSurahId: number;
  audioVerseNo: number;
  audioTimestamp: number;
  markedSurahId: number;
  markedVerseNo: number;
  markedTimestamp: number;
}

export const DEFAULT_CURSOR: ReadingCursor = {
  globalVerse: 1,
  surahId: 1,
  verseNumber: 1,
  juzNumber: 1,
  pageNumber: 1,
  entryContext: 'surah',
  scrollVerseNumber: 1,
  scrollVerseOffset: 0,
  mode: 'manual',
  audioPositionMs: 0,
  timestamp: 0,
  scrollSurahId: 0,
  scrollVerseNo: 0,
  scrollTimestamp: 0,
  audioSurahId: 0,
  audioVerseNo: 0,
  audioTimestamp: 0,
  markedSurahId: 0,
  markedVerseNo: 0,
  markedTimestamp: 0,
};

type Place = Pick<ReadingCursor, 'globalVerse' | 'surahId' | 'verseNumber' | 'juzNumber' | 'pageNumber'>;

export function placeOf(surahId: number, verseNumber: number): Place {
  const globalVerse = getGlobalVerseNumber(surahId, verseNumber);
  const { juzNumber, pageNumber } = resolveGlobalVerse(globalVerse);
  return { globalVerse, surahId, verseNumber, juzNumber, pageNumber };
}

function placeOfMove({ globalVerse, surahId, verseNumber }: Partial<ReadingCursor>): Partial<Place> {
  if (globalVerse) return { globalVerse, ...resolveGlobalVerse(globalVerse) };
  return surahId && verseNumber ? placeOf(surahId, verseNumber) : {};
}

export function moveCursor(cursor: ReadingCursor, move: Partial<ReadingCursor>): ReadingCursor {
  const now = Date.now();
  // An earlier move can't be later than this one: the clock may have been ahead then.
  const audioTimestamp = Math.min(cursor.audioTimestamp, now);
  const scrollTimestamp = Math.min(cursor.scrollTimestamp, now);
  const moved = { ...cursor, audioTimestamp, scrollTimestamp, ...move, ...placeOfMove(move), timestamp: now };
  const { surahId, verseNumber } = moved;
  return moved.mode === 'audio'
    ? { ...moved, audioSurahId: surahId, audioVerseNo: verseNumber, audioTimestamp: now }
    : { ...moved, scrollSurahId: surahId, scrollVerseNo: verseNumber, scrollTimestamp: now };
}

/** Where a surah was left; null where it would open at its beginning anyway. */
export function resumeIn<P extends { lastVerse: number }>(positions: Readonly<Record<number, P>>, surah: number): P | null {
  const position = positions[surah];
  return position && position.lastVerse > 1 && position.lastVerse < SURAH_AYETS[surah]! ? position : null;
}

export interface ResumePosition extends Place {
  source: 'marked' | 'audio' | 'scroll';
  timestamp: number;
}

/** Where to go on: at a marked verse, else where the recitation or the reader was, whichever came last. */
export function resumePositionOf(cursor: ReadingCursor): ResumePosition | null {
  const audio = ['audio', cursor.audioSurahId, cursor.audioVerseNo, cursor.audioTimestamp] as const;
  const scroll = ['scroll', cursor.scrollSurahId, cursor.scrollVerseNo, cursor.scrollTimestamp] as const;
  const candidates = [
    ['marked', cursor.markedSurahId, cursor.markedVerseNo, cursor.markedTimestamp] as const,
    ...(scroll[3] > audio[3] ? [scroll, audio] : [audio, scroll]),
  ];
  for (const [source, surah, verse, timestamp] of candidates) {
    if (surah > 0 && verse > 0) return { source, ...placeOf(surah, verse), timestamp };
  }
  if (cursor.globalVerse <= 1) return null;
  const { surahId, verseNumber, juzNumber, pageNumber, globalVerse, timestamp } = cursor;
  return { source: 'scroll', surahId, verseNumber, juzNumber, pageNumber, globalVerse, timestamp };
}
