import type { PrayerTimesDay } from '@/services/prayerTimes';
import { hijriOn, isFastForbidden, parseHijriText } from '@/utils/hijriDates';
import { DAY_MS } from '@/utils/wallClock';

export interface HijriDay {
  month: number;
  day: number;
  /** Whether it may really be the day before or after. */
  isGuess?: boolean;
}

export const RAMADAN = 9;

export const isSameHijriDay = (a: HijriDay, b: HijriDay) => a.month === b.month && a.day === b.day;

/** The arithmetical date of a wall-clock day, some days on. */
const calculated = (midnight: number, shift = 0): HijriDay => hijriOn(midnight + shift * DAY_MS);

/**
 * Hijri dates as the backend tells them. Beyond its days the arithmetical calendar goes on, which can lie a day or
 * two off the real one, moved to where the last known day says. So it is right until the 29th of that day's month.
 */
export function createHijriCalendar(days: readonly PrayerTimesDay[]): (midnight: number) => HijriDay {
  const known = new Map(days.flatMap(({ date, hijriDate }) => {
    const hijri = parseHijriText(hijriDate);
    return hijri && hijri.month > 0 ? [[Date.parse(date), hijri] as const] : [];
  }));
  const [lastDay, lastHijri] = [...known].at(-1) ?? [];
  const shift = lastDay === undefined ? 0 : [0, 1, -1, 2, -2].find((by) => isSameHijriDay(calculated(lastDay, by), lastHijri!));
  const sureUntil = lastDay === undefined ? Infinity : lastDay + (29 - lastHijri!.day) * DAY_MS;
  return (midnight) => known.get(midnight) ?? { ...calculated(midnight, shift), isGuess: midnight > sureUntil };
}

/** Who fasts in Ramadan needs no reminder. */
export const isDayForVoluntaryFast = ({ month, day, isGuess }: HijriDay): boolean =>
  month !== RAMADAN && !(isGuess ? [day - 1, day, day + 1] : [day]).some((one) => isFastForbidden({ month, day: one }));
