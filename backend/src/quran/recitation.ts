import { placeOfVerse, type Span } from './order.ts';
import { wordsOfVerse } from './words.ts';

/** The local recitations are a tone that lasts this long for each word. */
const WORD_MS = 600;

type WordTiming = { wordPosition: number; startMs: number; endMs: number };

/** When each word is heard, by the verse's number in its surah. */
export function wordTimings({ first, last }: Span): Record<number, WordTiming[]> {
  const timings: Record<number, WordTiming[]> = {};
  for (let verse = first; verse <= last; verse++) {
    timings[placeOfVerse(verse).verseInSurah] = wordsOfVerse(verse).map((_, index) => ({
      wordPosition: index + 1,
      startMs: index * WORD_MS,
      endMs: (index + 1) * WORD_MS,
    }));
  }
  return timings;
}
