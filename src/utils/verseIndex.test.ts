import {
  getGlobalVerseNumber,
  getSurahArabicName,
  JUZ_BOUNDARIES,
  PAGE_BOUNDARIES,
  resolveGlobalVerse,
  SURAH_AYETS,
  VERSE_COUNT,
} from './verseIndex';

it('finds each of the 6236 verses again by its address', () => {
  const addresses = SURAH_AYETS.flatMap((count, surah) => Array.from({ length: count }, (_, index) => [surah, index + 1] as const));
  expect(addresses).toHaveLength(VERSE_COUNT);
  const lost = addresses.filter(([surah, number], index) => {
    const { surahId, verseNumber } = resolveGlobalVerse(index + 1);
    return getGlobalVerseNumber(surah, number) !== index + 1 || surahId !== surah || verseNumber !== number;
  });
  expect(lost).toEqual([]);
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
  // At this verse two common ways to count the verses differ.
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
  expect([14, 76, 82, 84].map(getSurahArabicName)).toEqual(['إبراهيم', 'الإنسان', 'الانفطار', 'الانشقاق']);
});
