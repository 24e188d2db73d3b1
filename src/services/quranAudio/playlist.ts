import { clamp } from '@/utils/clamp';
import type { AudioPlaylistItem, AudioRepeatMode, QuranAudioMode, RecitedVerse } from './types';

interface Playlist {
  items: AudioPlaylistItem[];
  /** Where each verse of the list begins among the items; a verse without a sound leads to the next one. */
  beginnings: number[];
}

/** Lines up what is to be heard of some verses. */
export function buildPlaylist(
  verses: readonly RecitedVerse[],
  mode: QuranAudioMode,
  getMealItem: (verse: RecitedVerse) => AudioPlaylistItem | undefined,
): Playlist {
  const items: AudioPlaylistItem[] = [];
  const beginnings = verses.map((verse) => {
    const meal = mode === 'quran' ? undefined : getMealItem(verse);
    // Alone, a recording of the whole surah plays through once, not once for each verse.
    if (mode === 'meal' && meal?.isSurahMeal) {
      const last = items.at(-1);
      if (last?.passingVerses && last.url === meal.url) {
        last.passingVerses.push(verse.ayetNo);
        return items.length - 1;
      }
      meal.passingVerses = [verse.ayetNo];
    }
    const beginning = items.length;
    if (mode !== 'meal') items.push({ ...verse, phase: 'arabic' });
    if (meal) items.push(meal);
    return beginning;
  });
  return { items, beginnings };
}

export interface AudioRepeat {
  mode: AudioRepeatMode;
  /** Places in the playlist, for the mode "range". */
  range: { start: number; end: number } | null;
}

/** What plays after an item; null at the end. */
export function itemAfter(index: number, itemCount: number, { mode, range }: AudioRepeat): number | null {
  if (mode === 'verse') return index;
  if (mode === 'range' && range && index >= range.end) return range.start;
  if (index < itemCount - 1) return index + 1;
  return mode === 'surah' ? 0 : null;
}

const SHORTEST_SHARE_MS = 3000;
const LONGEST_SHARE_MS = 30_000;

/** How much of a surah's recording a verse gets. Nobody knows where in it the verse is. */
export const shareOfVerse = (durationMs: number, verseCount: number) =>
  clamp(Math.floor(durationMs / verseCount), SHORTEST_SHARE_MS, LONGEST_SHARE_MS);

/** The verse that is heard when so much of a surah's recording has played. */
export const passingVerse = (verses: readonly number[], progress: number) =>
  verses[Math.min(verses.length - 1, Math.floor(progress * verses.length))];
