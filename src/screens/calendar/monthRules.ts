import type { ImsakiyeDay, ImsakiyeWeek } from '@/components/calendar/imsakiye';
import type { Translate } from '@/i18n';
import { getLocalizedHolyDayName, type HolyDay } from '@/services/holyDays';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { isDateText, isoDate } from '@/utils/isoDate';
import { wallClockAt } from '@/utils/wallClock';

/** A month of the Gregorian calendar, from 1. */
export interface YearMonth {
  year: number;
  month: number;
}

export const monthOf = (date: string): YearMonth => ({ year: Number(date.slice(0, 4)), month: Number(date.slice(5, 7)) });

export const isInMonth = (date: string, { year, month }: YearMonth): boolean => {
  const other = monthOf(date);
  return other.year === year && other.month === month;
};

export function monthAfter({ year, month }: YearMonth, steps: number): YearMonth {
  const first = new Date(Date.UTC(year, month - 1 + steps, 1));
  return { year: first.getUTCFullYear(), month: first.getUTCMonth() + 1 };
}

/** The first and the last date of a month. */
export function boundsOf({ year, month }: YearMonth): [first: string, last: string] {
  const start = `${year}-${String(month).padStart(2, '0')}`;
  return [`${start}-01`, `${start}-${new Date(Date.UTC(year, month, 0)).getUTCDate()}`];
}

/** The month of a date, or of a moment by the device's clock; null for any other text. */
export function monthOfText(text: string | undefined): YearMonth | null {
  if (!text) return null;
  const instant = Date.parse(text);
  if (Number.isNaN(instant)) return null;
  return monthOf(isoDate(isDateText(text) ? instant : wallClockAt(instant)));
}

/** The holy days' names by date; of two on one date the later in the list counts. */
export const namesByDate = (holyDays: readonly HolyDay[], t: Translate): Record<string, string> =>
  Object.fromEntries(holyDays.map(({ gregorianDate = '', name }) => [gregorianDate, getLocalizedHolyDayName(name, t)]));

/** The lines of the timetable. `today` is the date in the zone whose times these are. */
export function convertApiResponseToDayData(
  days: readonly PrayerTimesDay[],
  names: Readonly<Record<string, string>>,
  today: string,
): ImsakiyeDay[] {
  return days.map(({ date, times, hijriDate }) => {
    const day = new Date(date);
    const specialName = names[date];
    return {
      date: day.getUTCDate(),
      dayOfWeek: day.getUTCDay(),
      times,
      hijriDate,
      isToday: date === today,
      isFriday: day.getUTCDay() === 5,
      isSpecial: !!specialName,
      specialName,
    };
  });
}

const MONDAY = 1;

/** Weeks begin on Monday; those at the ends of a month can be short. */
export function groupByWeek(days: readonly ImsakiyeDay[], month: string, t: Translate): ImsakiyeWeek[] {
  const weeks: ImsakiyeDay[][] = [];
  for (const day of days) {
    if (weeks.length === 0 || day.dayOfWeek === MONDAY) weeks.push([]);
    weeks.at(-1)!.push(day);
  }
  return weeks.map((week) => ({ label: t('dates.days', { first: week[0]!.date, last: week.at(-1)!.date, month }), days: week }));
}
