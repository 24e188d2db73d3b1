import type { Translate } from '@/i18n';
import type { PrayerDayRecord, TrackedPrayers } from '@/services/prayerTrackingRecord';
import { getDayName, getDayShortName } from './calendarNames';
import { isoDate } from './isoDate';
import { isTrackedPrayer, PRAYER_KEYS, type PrayerKey, TRACKED_PRAYERS, type TrackedPrayerKey } from './prayerNames';
import { DAY_MS } from './wallClock';

export type PrayerStatus = 'completed' | 'current' | 'missed' | 'pending';

export interface WeekDayStatus {
  day: string;
  shortDay: string;
  /** All five prayers are marked. */
  isCompleted: boolean;
  isToday: boolean;
  /** YYYY-MM-DD */
  date: string;
}

export interface PrayerTrackingStats {
  totalPrayersCompleted: number;
  longestStreak: number;
  currentStreak: number;
  averageDaily: number;
  weeklyCompletedCount: number;
  weeklyTotalCount: number;
}

const WEEK = 7;

export const countMarked = (prayers: TrackedPrayers | undefined): number => TRACKED_PRAYERS.filter((key) => prayers?.[key]).length;

/** Monday to Sunday of the week that a date lies in. Dates are counted as such: no zone moves them. */
export function getWeekDates(date: string): string[] {
  const day = Date.parse(date);
  const monday = day - ((new Date(day).getUTCDay() + 6) % 7) * DAY_MS;
  return Array.from({ length: WEEK }, (_, index) => isoDate(monday + index * DAY_MS));
}

export function weekDaysOf(date: string, records: readonly PrayerDayRecord[], t?: Translate): WeekDayStatus[] {
  return getWeekDates(date).map((weekDate, index) => ({
    day: getDayName((index + 1) % WEEK, t),
    shortDay: getDayShortName((index + 1) % WEEK, t),
    isCompleted: records.some((record) => record.date === weekDate && record.allCompleted),
    isToday: weekDate === date,
    date: weekDate,
  }));
}

/** `records` hold today's marks, too. */
export function statsOf(date: string, records: readonly PrayerDayRecord[], streak: number): PrayerTrackingStats {
  const weekSoFar = getWeekDates(date).filter((weekDate) => weekDate <= date);
  const total = records.reduce((sum, { prayers }) => sum + countMarked(prayers), 0);
  return {
    totalPrayersCompleted: total,
    longestStreak: streak,
    currentStreak: streak,
    averageDaily: Math.round((10 * total) / Math.max(1, records.length)) / 10,
    weeklyCompletedCount: weekSoFar.reduce((sum, day) => sum + countMarked(records.find((record) => record.date === day)?.prayers), 0),
    weeklyTotalCount: TRACKED_PRAYERS.length * weekSoFar.length,
  };
}

const positionOf = (key: PrayerKey): number => PRAYER_KEYS.indexOf(key);

/** Only the current prayer can be marked; the dawn prayer until the next one has begun. */
export const canMarkPrayer = (key: TrackedPrayerKey, current: PrayerKey | null): boolean =>
  current !== null && key === PRAYER_KEYS.slice(0, positionOf(current) + 1).filter(isTrackedPrayer).at(-1);

export function prayerStatus(key: TrackedPrayerKey, current: PrayerKey | null, today: TrackedPrayers): PrayerStatus {
  if (today[key]) return 'completed';
  if (current === null) return 'pending';
  if (key === current) return 'current';
  return positionOf(key) < positionOf(current) ? 'missed' : 'pending';
}
