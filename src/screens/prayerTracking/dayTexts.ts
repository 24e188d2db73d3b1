import { getShortMonthName } from '@/utils/prayerNames';

const DAY_MS = 86_400_000;

/** "7 MAR" */
export function dateText(date: string): string {
  const [, month = 1, day = 1] = date.split('-').map(Number);
  return `${day} ${getShortMonthName(month - 1)}`;
}

export const dayBefore = (date: string): string => new Date(Date.parse(date) - DAY_MS).toISOString().slice(0, 10);

const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

export const weekdayKey = (date: string) => `daysShort.${WEEKDAYS[new Date(Date.parse(date)).getUTCDay()]!}` as const;
