import { clamp } from './clamp';

/** When a word is heard within the recording of its verse. */
export interface WordTiming {
  wordPosition: number;
  startMs: number;
  endMs: number;
}

export interface WordPosition {
  wordIndex: number;
  /** From 0 to 1 through the word. */
  intraProgress: number;
}

const share = (part: number, whole: number) => (whole > 0 ? clamp(part / whole, 0, 1) : 0);

/** The word that is heard at a moment. In a pause the marker waits at the end of one word, then at the start of the next. */
export function getContinuousWordPosition(timings: readonly WordTiming[], positionMs: number): WordPosition | null {
  const last = timings.length - 1;
  if (last < 0) return null;
  const next = timings.findIndex(({ endMs }) => positionMs < endMs);
  if (next < 0) return { wordIndex: last, intraProgress: 1 };
  const { startMs, endMs } = timings[next]!;
  if (positionMs >= startMs || next === 0) return { wordIndex: next, intraProgress: share(positionMs - startMs, endMs - startMs) };
  const before = timings[next - 1]!.endMs;
  return (positionMs - before) / (startMs - before) < 0.5
    ? { wordIndex: next - 1, intraProgress: 1 }
    : { wordIndex: next, intraProgress: 0 };
}

/** The index of the word that is heard at a moment; −1 without timings. */
export const getCurrentWordFromTimings = (timings: readonly WordTiming[], positionMs: number): number =>
  getContinuousWordPosition(timings, positionMs)?.wordIndex ?? -1;

/** From 0 at the beginning of the first word to 1 at the end of the last. */
export function getVerseProgressFromTimings(timings: readonly WordTiming[], positionMs: number): number {
  const startMs = timings[0]?.startMs ?? 0;
  return share(positionMs - startMs, (timings.at(-1)?.endMs ?? 0) - startMs);
}

/** How long a word takes to recite, compared with others: letters count most, and long vowels are drawn out. */
export function getWordWeight(word: string): number {
  let weight = 0;
  for (const letter of word) {
    if (letter >= '\u0621' && letter <= '\u064A') weight += 1;
    else if (letter === '\u0651') weight += 0.8;
    else if (letter >= '\u064B' && letter <= '\u0652') weight += 0.2;
    else if (letter >= '\u0600' && letter <= '\u06FF') weight += 0.4;
  }
  if (/[اوي]/.test(word)) weight *= 1.2;
  return Math.max(weight + 0.3, 0.5);
}

// Recordings begin and end with a little silence.
const SILENT_START = 0.03;
const SILENT_END = 0.96;

const easeInOutQuad = (t: number) => (t < 0.5 ? 2 * t * t : 1 - (2 - 2 * t) ** 2 / 2);

/** The word that is probably heard, for recordings without timings. */
export function estimateWordPosition(weights: readonly number[], positionMs: number, durationMs: number): WordPosition | null {
  if (durationMs <= 0 || positionMs <= 0 || weights.length === 0) return null;
  const passed = positionMs / durationMs;
  if (passed < SILENT_START) return { wordIndex: 0, intraProgress: 0 };
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const recited = easeInOutQuad(Math.min((passed - SILENT_START) / (SILENT_END - SILENT_START), 1)) * total;
  let start = 0;
  for (const [wordIndex, weight] of weights.entries()) {
    if (recited <= start + weight) return { wordIndex, intraProgress: share(recited - start, weight) };
    start += weight;
  }
  return { wordIndex: weights.length - 1, intraProgress: 1 };
}

/** So far, as a share of the recording, its end may lie behind the last word's. */
const MOST_APART = 0.15;

/**
 * The word that is heard by the timings, or if they are missing or another recording's, the one that probably is. By
 * another's the marker would run ahead of the voice, or stay behind.
 */
export function findWord(
  timings: readonly WordTiming[] | null,
  weights: readonly number[],
  positionMs: number,
  durationMs: number,
): WordPosition | null {
  const endMs = timings?.at(-1)?.endMs;
  const isOwn = endMs !== undefined && (durationMs === 0 || Math.abs(durationMs - endMs) <= MOST_APART * durationMs);
  return isOwn ? getContinuousWordPosition(timings!, positionMs) : estimateWordPosition(weights, positionMs, durationMs);
}
