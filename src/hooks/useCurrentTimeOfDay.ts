// No screen leads here: see "On no screen" in docs/lookup.md.
import { useSyncExternalStore } from 'react';
import type { TimeOfDay } from '@/services/prayerTimes';
import { getCurrentTimeInTimezone } from '@/utils/timezone';

function everyMinute(tick: () => void) {
  const timer = setInterval(tick, 60_000);
  return () => clearInterval(timer);
}

function timeOfDayIn(zone?: string): TimeOfDay {
  const hour = Number.parseInt(getCurrentTimeInTimezone(zone), 10);
  if (hour < 4 || hour >= 19) return 'night';
  if (hour < 7) return 'fajr';
  if (hour < 12) return 'day';
  if (hour < 16) return 'afternoon';
  return 'evening';
}

/** By the clock alone, not by the prayer times. */
export function useCurrentTimeOfDay(zone?: string): TimeOfDay {
  return useSyncExternalStore(everyMinute, () => timeOfDayIn(zone));
}
