import { useEffect } from 'react';
import { toldPrayerDate } from '@/services/prayerDay';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { dayBefore } from '@/utils/isoDate';

/** Tells the prayer tracker whose prayers are under way: today's, or before dawn still yesterday's. */
export function useToldPrayerDate(day: PrayerTimesDay | null, isBeforeDawn: boolean): void {
  const date = day && (isBeforeDawn ? dayBefore(day.date) : day.date);
  useEffect(() => {
    if (date) toldPrayerDate.setState(date);
  }, [date]);
}
