// No screen leads here: see "On no screen" in docs/lookup.md.
import { MINUTE_MS, wallClockAt } from './wallClock';

/** By the time that passes, whatever the clocks do meanwhile. */
export const addMinutes = (date: Date, minutes: number): Date => new Date(date.getTime() + minutes * MINUTE_MS);

/** The day of the week, from 0 for Sunday; without a zone, the device's. */
export const getDayInTimezone = (date: Date, zone?: string): number => new Date(wallClockAt(date.getTime(), zone)).getUTCDay();

/** Monday to Friday. */
export function isWeekday(date: Date, zone?: string): boolean {
  const day = getDayInTimezone(date, zone);
  return day >= 1 && day <= 5;
}
