import { useEffect } from 'react';
import { useLocation } from '@/contexts/LocationContext';
import { toldPrayer } from '@/services/prayerDay';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { dayBefore } from '@/utils/isoDate';
import type { PrayerKey } from '@/utils/prayerNames';

/** Tells the prayer tracker which prayer is under way: one of today, or before dawn still yesterday's last. */
export function useToldPrayer(day: PrayerTimesDay | null, isBeforeDawn: boolean, prayer: PrayerKey | undefined): void {
  const { source } = useLocation();
  const isStandIn = source === null || source === 'default';
  const date = day && (isBeforeDawn ? dayBefore(day.date) : day.date);
  useEffect(() => {
    if (date) toldPrayer.setState({ date, prayer, isStandIn });
  }, [date, prayer, isStandIn]);
}
