import { getDaysUntil, type HolyDay, type RamadanInfo, ramadanOn } from '@/services/holyDays';
import { isoDate } from '@/utils/isoDate';
import type { YearMonth } from './monthRules';

/** One cell of the month grid. */
export interface CalendarDayCell {
  day: number;
  /** The day's midnight in UTC. */
  date: Date;
  /** YYYY-MM-DD */
  dateStr: string;
  /** One of the days that fill the first and the last weeks. */
  isOtherMonth: boolean;
  isToday: boolean;
  isSpecial: boolean;
  /** As the backend names it. */
  specialName?: string;
  isFriday: boolean;
}

const CELLS = 42;

/** Six weeks from Sunday on, with the month in them. Of two holy days on one date the later in the list names it. */
export function generateCalendarDays({ year, month }: YearMonth, holyDays: readonly HolyDay[], today: string): CalendarDayCell[] {
  const names = new Map(holyDays.map(({ gregorianDate, name }) => [gregorianDate, name]));
  const lead = new Date(Date.UTC(year, month - 1, 1)).getUTCDay();
  return Array.from({ length: CELLS }, (_, index) => {
    const date = new Date(Date.UTC(year, month - 1, 1 - lead + index));
    const dateStr = isoDate(date.getTime());
    const isOtherMonth = date.getUTCMonth() !== month - 1;
    const specialName = isOtherMonth ? undefined : names.get(dateStr);
    return {
      day: date.getUTCDate(),
      date,
      dateStr,
      isOtherMonth,
      isToday: !isOtherMonth && dateStr === today,
      isSpecial: specialName !== undefined,
      specialName,
      isFriday: date.getUTCDay() === 5,
    };
  });
}

export type RamadanStatus = { type: 'during'; dayOf: number } | { type: 'before'; daysUntil: number } | { type: 'none' };

const DAYS_BEFORE = 30;

/** Which fast today is, or in the month before Ramadan the days until then; "none" also while nobody knows its dates. */
export function getRamadanStatus(today: string, info: RamadanInfo | null): RamadanStatus {
  if (!info?.startDate) return { type: 'none' };
  const { currentDay } = ramadanOn(today, info);
  if (currentDay) return { type: 'during', dayOf: currentDay };
  const daysUntil = getDaysUntil(info.startDate, today);
  return daysUntil > 0 && daysUntil <= DAYS_BEFORE ? { type: 'before', daysUntil } : { type: 'none' };
}
