import { useTranslation } from '@/i18n';
import { getMonthInDate, getMonthName } from '@/utils/calendarNames';
import { describeHijri } from '@/utils/hijriDates';
import { boundsOf, convertApiResponseToDayData, groupByWeek, namesByDate, type YearMonth } from './monthRules';
import { useMonthHolyDays, useMonthTimes } from './useMonth';

/**
 * A month as the timetable shows it. `today` is a date in the zone of its times.
 * Apart from the screen, whose other hooks would have the compiler make all rows anew at every tap.
 */
export function useTimetable(shown: YearMonth, today: string) {
  const { t } = useTranslation();
  const times = useMonthTimes(shown);
  const holyDays = useMonthHolyDays(shown);

  const monthName = getMonthName(shown.month - 1, t);
  const names = namesByDate(holyDays.days ?? [], t);
  const days = convertApiResponseToDayData(times.days, names, today);
  const todayRow = days.find(({ isToday }) => isToday) ?? null;
  return {
    monthName,
    weeks: times.hasMonth || times.hasFailed ? groupByWeek(days, getMonthInDate(shown.month - 1, t), t) : [],
    todayRow,
    /** Today's Hijri date, or in another month that of its first day; null while unknown. */
    hijri: describeHijri((todayRow ?? days[0])?.hijriDate, t),
    hasMonth: times.hasMonth,
    hasFailed: times.hasFailed,
    /** `days` reach to the month's end. Those of the home screen begin only today, but nobody misses the days before. */
    isKnownToEnd: times.days.at(-1)?.date === boundsOf(shown)[1],
    city: times.city,
    /** Whether the times came. */
    async refresh(): Promise<boolean> {
      const [worked] = await Promise.all([times.refresh(), holyDays.refresh()]);
      return worked;
    },
  };
}
