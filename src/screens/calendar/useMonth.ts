import { useEffect, useEffectEvent, useState } from 'react';
import { DEFAULT_PLACE } from '@/constants/defaults';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { useLanguage } from '@/contexts/LanguageContext';
import { useLocation } from '@/contexts/LocationContext';
import { usePrayerTimes } from '@/hooks/usePrayerTimes';
import { useRetries } from '@/hooks/useRetries';
import { fetchHolyDaysInRange } from '@/services/holyDays';
import { getMonthlyPrayerTimes } from '@/services/prayerTimes';
import { useNewest } from '@/utils/newest';
import { boundsOf, isInMonth, type YearMonth } from './monthRules';

/** The times of a month at the user's place, by their method. */
export function useMonthTimes({ year, month }: YearMonth) {
  const { location, isLoading: isLocating } = useLocation();
  const { method, madhab, isLoading: isMethodLoading } = useCalculationMethod();
  const place = placeToSend(location ?? DEFAULT_PLACE);
  // Nobody waits for a place that isn't being looked for.
  const isReady = (location !== null || !isLocating) && !isMethodLoading;
  const of = JSON.stringify(place);
  const { value, lastValue, ...state } = useLoaded([place, year, month, method, madhab], isReady, async () => ({
    of,
    ...(await getMonthlyPrayerTimes(place, year, month, method, madhab)),
  }));
  // The coming days are known from the home screen: they needn't wait for the month, nor for a network.
  const { isFallback, weeklyData } = usePrayerTimes();
  const known = isFallback ? [] : weeklyData.filter(({ date }) => isInMonth(date, { year, month }));
  return {
    ...state,
    hasMonth: value !== null,
    days: value?.prayerTimes ?? known,
    /** As the backend names the place. */
    city: lastValue?.of === of ? lastValue.location.city : undefined,
  };
}

export function useMonthHolyDays({ year, month }: YearMonth) {
  return useLoaded([year, month], true, () => fetchHolyDaysInRange(...boundsOf({ year, month })));
}

/** Loads in the app's language, and again when the question changes or after a failure. */
function useLoaded<T>(question: unknown, isReady: boolean, ask: () => Promise<T>) {
  const { language, isLoaded: isLanguageLoaded } = useLanguage();
  const loads = useNewest();
  /** By what was asked, the newest last. */
  const [answers, setAnswers] = useState<ReadonlyMap<string, T>>(new Map());
  const [failed, setFailed] = useState<string | null>(null);
  const asked = JSON.stringify([question, language]);

  /** Whether it worked; undefined when a newer load has taken over. */
  const load = (): Promise<boolean | undefined> => {
    const isNewest = loads.begin();
    return ask().then(
      (value) => {
        if (!isNewest()) return undefined;
        setAnswers((others) => new Map([...[...others].filter(([other]) => other !== asked), [asked, value]]));
        setFailed(null);
        return true;
      },
      () => {
        if (!isNewest()) return undefined;
        setFailed(asked);
        return false;
      },
    );
  };

  const isWanted = isReady && isLanguageLoaded;
  const onQuestion = useEffectEvent(() => void load());
  useEffect(() => {
    if (isWanted) onQuestion();
  }, [isWanted, asked]);

  const value = answers.get(asked) ?? null;
  const hasFailed = value === null && failed === asked;
  useRetries(hasFailed, load);

  return {
    /** Null until this question has been answered once. */
    value,
    /** Also to a former question: for what may stay on show meanwhile. */
    lastValue: [...answers.values()].at(-1) ?? null,
    hasFailed,
    refresh: load,
  };
}

interface Place {
  locationId?: string | number;
  latitude: number;
  longitude: number;
}

function placeToSend({ locationId, latitude, longitude }: Place) {
  if (locationId) return { locationId };
  // Both zero means that nobody knows the place yet.
  const known = latitude === 0 && longitude === 0 ? DEFAULT_PLACE : { latitude, longitude };
  return { latitude: known.latitude, longitude: known.longitude };
}
