/*
 * Checks how a playback position becomes a word index and a progress through that word, by
 * measured timings or by word weights alone. The findWord cases pin down which of the two it picks
 * from the recording's length.
 */
import { estimateWordPosition, findWord, getContinuousWordPosition, getCurrentWordFromTimings, getVerseProgressFromTimings, getWordWeight } from './wordTimings';

const timings = [
  { wordPosition: 1, startMs: 100, endMs: 200 },
  { wordPosition: 2, startMs: 200, endMs: 300 },
  { wordPosition: 3, startMs: 400, endMs: 500 },
];

// Ends are exclusive, so 200 already belongs to the second word. The pause from 300 to 400 flips
// at its middle, and 350 itself counts for the next word.
test.each([
  ['before the first word', 50, 0, 0],
  ['in a word', 150, 0, 0.5],
  ['where one word follows the other', 200, 1, 0],
  ['where a pause begins', 300, 1, 1],
  ['half-way through a pause', 350, 2, 0],
  ['after the last word', 900, 2, 1],
])('%s the marker stands where recitation is', (_, positionMs, wordIndex, intraProgress) => {
  expect(getContinuousWordPosition(timings, positionMs)).toEqual({ wordIndex, intraProgress });
});

test('without timings words pass by their weight, from the first to the last', () => {
  expect(getWordWeight('')).toBe(0.5);
  expect(getWordWeight('كتب')).toBeCloseTo(3.3);
  // The long vowel stretches the letters before the constant is added: 3 * 1.2 + 0.3.
  expect(getWordWeight('كتا')).toBeCloseTo(3.9);
  expect(getWordWeight('كتبّ')).toBeCloseTo(4.1);
  const at = (positionMs: number) => estimateWordPosition([1, 1, 2], positionMs, 1000);
  expect(at(0)).toBeNull();
  expect(at(29)).toEqual({ wordIndex: 0, intraProgress: 0 });
  // Half of the recitation is exactly the end of the second word.
  expect(at(495)).toEqual({ wordIndex: 1, intraProgress: 1 });
  // Past 96% of the recording the share is capped at 1, so the last word stays complete.
  expect(at(970)).toEqual({ wordIndex: 2, intraProgress: 1 });
});

// The timings end at 500: 550 is within 15% of that (50 against 82.5), 2000 and 300 are not and
// use the weights. By the timings, 290 would give index 1.
test.each([
  ['their own recording', 550, 450, 2],
  ['a recording of unknown length', 0, 450, 2],
  ['a slower reciter', 2000, 450, 0],
  ['a faster one', 300, 290, 2],
])('timings lead the marker through %s only as far as they fit it', (_, durationMs, positionMs, wordIndex) => {
  expect(findWord(timings, [1, 1, 1], positionMs, durationMs)?.wordIndex).toBe(wordIndex);
});

it('tells the word and how far the verse has come, also outside it and without timings', () => {
  const words = [{ wordPosition: 1, startMs: 200, endMs: 600 }, { wordPosition: 2, startMs: 700, endMs: 1200 }];
  const at = (timings: typeof words, ms: number) => [getCurrentWordFromTimings(timings, ms), getVerseProgressFromTimings(timings, ms)];
  // At 700, 500 of the 1000 ms from first start to last end have passed, pause included.
  expect([at(words, 0), at(words, 700), at(words, 5000), at([], 700)]).toEqual([[0, 0], [1, 0.5], [1, 1], [-1, 0]]);
});
