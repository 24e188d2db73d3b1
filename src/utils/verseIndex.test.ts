import {
  getGlobalVerseNumber,
  getSurahTitle,
  JUZ_BOUNDARIES,
  PAGE_BOUNDARIES,
  resolveGlobalVerse,
  SURAH_AYETS,
  VERSE_COUNT,
} from './verseIndex';

it('finds each of the 6236 verses again by its address', () => {
  let verse = 0;
  for (let surah = 1; surah <= 114; surah++) {
    for (let number = 1; number <= SURAH_AYETS[surah]!; number++) {
      verse++;
      expect(getGlobalVerseNumber(surah, number)).toBe(verse);
      const found = resolveGlobalVerse(verse);
      if (found.surahId !== surah || found.verseNumber !== number) throw new Error(`${surah}:${number}`);
    }
  }
  expect(verse).toBe(VERSE_COUNT);
});

it('cuts the Quran into juzs and pages without a gap', () => {
  for (const spans of [JUZ_BOUNDARIES, PAGE_BOUNDARIES]) {
    expect(spans.flatMap(([first, last]) => Array.from({ length: last - first + 1 }, (_, index) => first + index))).toEqual(
      Array.from({ length: VERSE_COUNT }, (_, index) => index + 1),
    );
  }
  expect([JUZ_BOUNDARIES.length, PAGE_BOUNDARIES.length]).toEqual([30, 604]);
});

it.each([
  [1, '1:1', 1, 1],
  [148, '2:141', 1, 21],
  [149, '2:142', 2, 22],
  // Where two common counts differ.
  [385, '3:92', 4, 62],
  [2100, '17:71', 15, 289],
  [6236, '114:6', 30, 604],
  [-3, '1:1', 1, 1],
  [6300, '114:6', 30, 604],
])('places verse %i at %s, in juz %i, near page %i', (verse, address, juzNumber, pageNumber) => {
  const [surahId, verseNumber] = address.split(':').map(Number);
  expect(resolveGlobalVerse(verse)).toEqual({ surahId, verseNumber, juzNumber, pageNumber });
});

it('spells the titles rightly', () => {
  expect([14, 76, 82, 84].map(getSurahTitle)).toEqual(['إبراهيم', 'الإنسان', 'الانفطار', 'الانشقاق']);
});
