import { i18n } from '@/i18n';
import { storage } from '@/platform/storage';
import { formatBookmarkTime } from './bookmarkTime';
import { recentSearches, withSearch } from './recentSearches';
import { parseSearchResultNumber } from './searchResults';
import { streakWeeksOf } from './streakDays';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

it.each([
  [-HOUR, 'Just now'],
  [59_000, 'Just now'],
  [59 * MINUTE, '59 min ago'],
  [HOUR, '1 hour ago'],
  [DAY, 'Yesterday'],
  [2 * DAY, '2 days ago'],
  [7 * DAY, '1 week ago'],
  [29 * DAY, '4 weeks ago'],
  [30 * DAY, '25 November'],
  [365 * DAY, '25 December 2025'],
])('a bookmark made %d ms ago says "%s"', (age, text) => {
  const now = Date.UTC(2026, 11, 25, 12);
  expect(formatBookmarkTime(now - age, i18n.t, now)).toBe(text);
});

it.each([
  ['Sure 36', { surah: 36 }],
  ['2:255', { surah: 2, verse: 255 }],
  ['2:0', { surah: 2 }],
  ['1:2:3', { surah: 1 }],
  ['?', { surah: 1 }],
])('a result called "%s" opens its place', (number, place) => {
  expect(parseSearchResultNumber(number)).toEqual(place);
});

it('keeps ten searches, the newest first, and drops what is no text', async () => {
  await storage.setItem('@kestrun_recent_searches', JSON.stringify(['Musa', 7, null, 'Nuh']));
  expect(await recentSearches.read()).toEqual(['Musa', 'Nuh']);
  const ten = Array.from({ length: 10 }, (_, index) => `${index}`);
  expect(withSearch(ten, 'new')).toEqual(['new', ...ten.slice(0, 9)]);
  expect(withSearch(ten, '9')).toEqual(ten);
});

it('lays the days out in weeks from Monday on', () => {
  const from = (first: string) => Array.from({ length: 28 }, (_, day) => new Date(Date.parse(first) + day * DAY).toISOString().slice(0, 10));
  // These 28 days end on a Sunday.
  expect(streakWeeksOf(from('2026-11-30')).map((week) => week.length)).toEqual([7, 7, 7, 7]);
  // These 28 days end on a Monday.
  const weeks = streakWeeksOf(from('2026-12-01'));
  expect(weeks).toHaveLength(5);
  expect(weeks[0]![0]).toBe('blank');
  expect(weeks[4]).toEqual([{ date: '2026-12-28' }, ...Array(6).fill('future')]);
});
