import { useEffect, useRef, useState } from 'react';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { useEverySecond } from '@/hooks/useEverySecond';
import type { Coordinates } from '@/platform/location';
import { getCurrentAndNextPrayer, getPrayerTimesByCoords, type PrayerTimesMap } from '@/services/prayerTimes';
import { readPrayerTimes } from '@/services/prayerDays';
import { parseTimeToDate } from '@/utils/countdown';
import type { PrayerKey } from '@/utils/prayerNames';

/** About half a kilometre: the times hardly change before. */
const MOVED_DEGREES = 0.005;

interface Times {
  times: PrayerTimesMap;
  /** Whose clock the times are read with: the user may be far from home. */
  zone: string;
}

/** The next prayer where the user stands, and the whole minutes until then. */
export function useNextPrayerHere(position: Coordinates | null): { key: PrayerKey; minutes: number } | null {
  const { method, madhab } = useCalculationMethod();
  const [found, setFound] = useState<Times>();
  const asked = useRef<Coordinates>(undefined);

  useEffect(() => {
    const before = asked.current;
    if (!position) return;
    const moved = (axis: keyof Coordinates) => !before || Math.abs(before[axis] - position[axis]) >= MOVED_DEGREES;
    if (!moved('latitude') && !moved('longitude')) return;
    asked.current = position;
    getPrayerTimesByCoords(position.latitude, position.longitude, 1, null, method, madhab)
      .then((reply) => {
        const read = readPrayerTimes(reply);
        if (read && asked.current === position) setFound({ times: read.prayerTimes[0]!.times, zone: read.location.timezone });
      })
      // Without the times there is nothing to hurry for; the next step of the user asks again.
      .catch(() => {
        if (asked.current === position) asked.current = undefined;
      });
  }, [position, method, madhab]);

  const shown = useEverySecond(() => {
    if (!found) return '';
    const { next } = getCurrentAndNextPrayer(found.times, found.zone);
    return `${next.key} ${Math.floor((parseTimeToDate(found.times[next.key], found.zone).getTime() - Date.now()) / 60_000)}`;
  });
  const [key, minutes] = shown.split(' ');
  return key ? { key: key as PrayerKey, minutes: Number(minutes) } : null;
}
