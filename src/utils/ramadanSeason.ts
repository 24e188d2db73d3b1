import { gregorianToHijri } from './hijriDates';
import { DAY_MS } from './wallClock';

/** First and last day of Ramadan. */
const RAMADANS = [
  ['2024-03-11', '2024-04-09'],
  ['2025-02-28', '2025-03-29'],
  ['2026-02-17', '2026-03-18'],
  ['2027-02-07', '2027-03-08'],
  ['2028-01-27', '2028-02-25'],
  ['2029-01-15', '2029-02-13'],
  ['2030-01-05', '2030-02-03'],
] as const;
const DAYS_BEFORE = 15;
const DAYS_AFTER = 1;
const RAMADAN = 9;

const movedBy = (date: string, days: number) => Date.parse(date) + days * DAY_MS;

/** Whether it is Ramadan, or soon will be, or has just been. */
export function isRamadanSeason(moment = new Date()): boolean {
  const now = moment.getTime();
  const isListed = now <= movedBy(RAMADANS.at(-1)![1], DAYS_AFTER);
  if (isListed) return RAMADANS.some(([first, last]) => now >= movedBy(first, -DAYS_BEFORE) && now <= movedBy(last, DAYS_AFTER));
  // The arithmetical calendar goes on beyond the list; it may be a day off.
  return [-DAYS_AFTER, 0, DAYS_BEFORE].some((days) => gregorianToHijri(new Date(now + days * DAY_MS)).month === RAMADAN);
}
