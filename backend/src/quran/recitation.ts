import { placeOfVerse, surahSpan, type Span } from './order.ts';
import { toneFile } from './tones.ts';
import { wordsOfVerse } from './words.ts';

// No free recording can come with the project, and no machine recites the Quran: a wordless tone
// stands for the reciter, and another for the reader of the translation.

/** The tone swells once for each word. */
const WORD_MS = 600;

const LOWEST_PITCH = 130;

/** Each reciter has a pitch of their own within one octave. */
function pitchOf(reciter: string): number {
  const mixed = [...reciter].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 997, 7);
  return LOWEST_PITCH * 2 ** (mixed / 997);
}

export const recitation = (verse: number, reciter: string) =>
  toneFile({ pitch: pitchOf(reciter), swellMs: WORD_MS, swells: wordsOfVerse(verse).length });

/** A tone that swells once for each verse of the surah. */
export function spokenTranslation(surah: number) {
  const { first, last } = surahSpan(surah);
  return toneFile({ pitch: 330, swellMs: 3000, swells: last - first + 1 });
}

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
