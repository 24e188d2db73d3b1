import { i18n } from '@/i18n';
import { DEFAULT_CURSOR, moveCursor } from '@/stores/readingCursor';
import { addReading, NOTHING_READ } from '@/stores/readingMarks';
import { smartResumeOf, tabResumeOf } from './smartResume';

beforeEach(() => jest.useFakeTimers({ now: 1_000_000 }));
afterEach(() => jest.useRealTimers());

it('invites who has read nothing yet', () => {
  expect(smartResumeOf(DEFAULT_CURSOR, NOTHING_READ)).toBeUndefined();
});

it('leads back to the page that was open last, as printed', () => {
  const cursor = moveCursor(DEFAULT_CURSOR, { surahId: 2, verseNumber: 62, pageNumber: 10, entryContext: 'page' });
  const page = { 2: addReading(undefined, { surah: 2, verse: 62, began: 62, isConfirmed: true }) };
  const surah = { 2: addReading(undefined, { surah: 2, verse: 143, began: 1, isConfirmed: true }) };
  expect(smartResumeOf(cursor, { ...NOTHING_READ, surah, page })).toMatchObject({
    surahId: 2,
    verseNumber: 62,
    pageNumber: 10,
    entryContext: 'page',
    source: 'scroll',
    surahPercent: 50,
  });
});

it('goes on where the user was last, whether they listened or read', () => {
  const heard = moveCursor(DEFAULT_CURSOR, { surahId: 36, verseNumber: 5, mode: 'audio' });
  expect(smartResumeOf(heard, NOTHING_READ)).toMatchObject({ surahId: 36, source: 'audio' });
  jest.advanceTimersByTime(1000);
  const read = moveCursor(heard, { surahId: 2, verseNumber: 9, mode: 'manual' });
  expect(smartResumeOf(read, NOTHING_READ)).toMatchObject({ surahId: 2, verseNumber: 9, source: 'scroll' });
});

it('gives each list the place of its own reader', () => {
  const timestamp = 0;
  const last = { surah: { surahId: 12, verseNumber: 4, timestamp }, juz: null, page: { pageNumber: 77, timestamp } };
  const resume = (tab: Parameters<typeof tabResumeOf>[0]) => tabResumeOf(tab, last, [], i18n.t);
  expect(resume('sure')).toMatchObject({ label: expect.stringMatching(/^Yusuf ·\u00A0.*4/), surah: { surahId: 12, verseNumber: 4 } });
  expect(resume('cuz')).toBeUndefined();
  expect(resume('sayfa')).toMatchObject({ page: { pageNumber: 77 } });
});
