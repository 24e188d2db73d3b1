import { useEffect } from 'react';
import { useLocation } from '@/contexts/LocationContext';
import { guessDate } from '@/services/nextPrayer';
import { toldPrayer } from '@/services/prayerDay';
import { dayBefore } from '@/utils/isoDate';
import { useClock } from './useClock';
import type { TimesHere } from './useTimesHere';

type Told = Pick<TimesHere, 'todayData' | 'isBeforeDawn' | 'currentPrayer' | 'isLacking'>;

/** Tells the prayer tracker which prayer is under way: one of today, or before dawn still yesterday's last. Or that nobody knows. */
export function useToldPrayer({ todayData, isBeforeDawn, currentPrayer, isLacking }: Told): void {
  const { source } = useLocation();
  const isStandIn = source === null || source === 'default';
  const isUnknown = !todayData && isLacking;
  const guess = useClock(() => (isUnknown ? guessDate() : ''));
  const date = todayData ? (isBeforeDawn ? dayBefore(todayData.date) : todayData.date) : guess;
  const prayer = currentPrayer?.key;
  useEffect(() => {
    if (date) toldPrayer.setState({ date, prayer, isStandIn, isUnknown });
  }, [date, prayer, isStandIn, isUnknown]);
}
