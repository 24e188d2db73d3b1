import type { PrayerDayRecord, TrackedPrayerKey } from '@/services/prayerTrackingRecord';
import type { PrayerKey } from './prayerNames';
import { canMarkPrayer, getWeekDates, historyOf, prayerStatus, statsOf, weekDaysOf } from './prayerTracking';

const KEYS: TrackedPrayerKey[] = ['imsak', 'ogle', 'ikindi', 'aksam', 'yatsi'];
const marks = (count: number) =>
  Object.fromEntries(KEYS.map((key, index) => [key, index < count])) as PrayerDayRecord['prayers'];
const day = (date: string, count: number): PrayerDayRecord => ({ date, prayers: marks(count), allCompleted: count === 5 });

it.each<[PrayerKey | null, string]>([
  ['gunes', 'unmarked pending pending pending pending'],
  ['ogle', 'missed current pending pending pending'],
  ['aksam', 'missed missed missed current pending'],
  ['yatsi', 'missed missed missed missed current'],
  [null, 'pending pending pending pending pending'],
])('during %s the unmarked prayers are %s', (current, expected) => {
  expect(KEYS.map((key) => prayerStatus(key, current, marks(0))).join(' ')).toBe(expected);
  expect(KEYS.filter((key) => canMarkPrayer(key, current))).toHaveLength(current ? 1 : 0);
  expect(prayerStatus('imsak', current, marks(1))).toBe('completed');
});

it('counts the week from Monday to today', () => {
  const records = [day('2025-03-05', 2), day('2025-03-04', 2), day('2025-03-03', 3), day('2025-03-02', 5)];
  expect(getWeekDates('2025-03-09')).toEqual(getWeekDates('2025-03-03'));
  expect(weekDaysOf('2025-03-05', records).map(({ shortDay, isToday }) => shortDay + (isToday ? '!' : ''))).toEqual(
    ['Mon', 'Tue', 'Wed!', 'Thu', 'Fri', 'Sat', 'Sun'],
  );
  expect(statsOf('2025-03-05', records, 4)).toMatchObject({
    weeklyCompletedCount: 7,
    weeklyTotalCount: 15,
    totalPrayersCompleted: 12,
    averageDaily: 3,
  });
  expect(statsOf('2025-03-05', [], 0).averageDaily).toBe(0);
});

it('counts the last 14 days as days, with those on which nothing was marked', () => {
  const records = [day('2025-03-20', 1), day('2025-03-16', 5), day('2025-03-07', 5), day('2025-03-06', 5)];
  const history = historyOf('2025-03-20', records, (date) => date >= '2025-03-14');
  expect(history.map(({ date, prayers }) => `${date.slice(8)}:${KEYS.filter((key) => prayers[key]).length}`).join(' ')).toBe(
    '20:1 19:0 18:0 17:0 16:5 15:0 14:0 07:5',
  );
  expect(statsOf('2025-03-20', records, 0).totalPrayersCompleted).toBe(11);
  expect(historyOf('2025-05-20', records, () => true)).toEqual([]);
});
