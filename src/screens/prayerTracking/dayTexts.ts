import { getShortMonthName } from '@/utils/prayerNames';

/** "7 MAR" */
export function dateText(date: string): string {
  const [, month = 1, day = 1] = date.split('-').map(Number);
  return `${day} ${getShortMonthName(month - 1)}`;
}

const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

export const weekdayKey = (date: string) => `daysShort.${WEEKDAYS[new Date(Date.parse(date)).getUTCDay()]!}` as const;
