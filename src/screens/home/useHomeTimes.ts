import { useEverySecond } from '@/hooks/useEverySecond';
import { usePrayerTimes } from '@/hooks/usePrayerTimes';
import { builtInPrayerTimes } from '@/services/prayerDays';
import { getCurrentAndNextPrayer } from '@/services/prayerTimes';
import { getCurrentSecondsInTz } from '@/utils/countdown';
import type { PrayerKey } from '@/utils/prayerNames';
import { parseTimeOfDay } from '@/utils/wallClock';

/** The times of the place that the header names, and no others in their stead: a wrong time is worse than none. */
export function useHomeTimes() {
  const times = usePrayerTimes();
  // Prayers and dates move on with a minute. A second late, so that the countdown is seen to reach zero.
  const minute = useEverySecond(() => Math.floor((Date.now() - 1000) / 60_000));

  const { effectiveTimezone: timezone, isLoading, refresh } = times;
  const [day, tomorrow] = times.isFallback ? [] : times.weeklyData;
  if (!day) {
    return { ...NOTHING, sky: skyByTheClock(), timezone, isLoading, refresh };
  }

  const secondsOfDay = getCurrentSecondsInTz(new Date(minute * 60_000), timezone);
  const isBeforeDawn = secondsOfDay * 1000 < (parseTimeOfDay(day.times.imsak) ?? 0);
  let next = times.nextPrayer;
  // In the evening the next dawn is tomorrow's, a minute or two off today's.
  if (next?.key === 'imsak' && !isBeforeDawn && tomorrow) next = { ...next, time: tomorrow.times.imsak };
  return {
    day,
    prayers: times.prayerList,
    current: times.currentPrayer,
    sky: times.currentPrayer?.key ?? null,
    next,
    eidPrayerTime: times.eidPrayerTime,
    isBeforeDawn,
    timezone,
    isLoading,
    refresh,
  };
}

const NOTHING = { day: null, prayers: [], current: null, next: null, eidPrayerTime: null, isBeforeDawn: false };

/** A rough guess is good enough for colours, and spares the eye a night sky at the start of each day. */
function skyByTheClock(): PrayerKey {
  return getCurrentAndNextPrayer(builtInPrayerTimes('').prayerTimes[0]!.times).current.key;
}
