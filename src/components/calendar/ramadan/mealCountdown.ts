// No screen leads here: see "On no screen" in docs/lookup.md.
import { clamp } from '@/utils/clamp';
import { formatCountdown, getCurrentSecondsInTz } from '@/utils/countdown';
import { parseTimeOfDay } from '@/utils/wallClock';

const DAY_SECONDS = 86_400;

/** Counts down to iftar from midnight on, and after it to the next sahur. `progress` is the day's fast, from 0 to 1. */
export function countdownToMeal(now: Date, sahurTime: string, iftarTime: string, timezone?: string) {
  const seconds = getCurrentSecondsInTz(now, timezone);
  const [sahur, iftar] = [sahurTime, iftarTime].map((time) => (parseTimeOfDay(time) ?? 0) / 1000) as [number, number];
  const isToIftar = seconds < iftar;
  const left = isToIftar ? iftar - seconds : DAY_SECONDS - seconds + sahur;
  const progress = clamp((seconds - sahur) / (iftar - sahur) || 0, 0, 1);
  return { isToIftar, formatted: formatCountdown(left * 1000), progress };
}
