import { useEffect } from 'react';
import { useLocation } from '@/contexts/LocationContext';
import { guessDate } from '@/services/nextPrayer';
import { toldPrayer } from '@/services/prayerDay';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { dayBefore } from '@/utils/isoDate';
import type { PrayerKey } from '@/utils/prayerNames';

/** Tells the prayer tracker which prayer is under way: one of today, or before dawn still yesterday's last. Or that nobody knows. */
export function useToldPrayer(day: PrayerTimesDay | null, isBeforeDawn: boolean, prayer: PrayerKey | undefined, isLacking: boolean): void {
  const { source } = useLocation();
  const isStandIn = source === null || source === 'default';
  const isUnknown = !day && isLacking;
  const date = day ? (isBeforeDawn ? dayBefore(day.date) : day.date) : isUnknown && guessDate();
  useEffect(() => {
    if (date) toldPrayer.setState({ date, prayer: isUnknown ? undefined : prayer, isStandIn, isUnknown });
  }, [date, prayer, isStandIn, isUnknown]);
}
