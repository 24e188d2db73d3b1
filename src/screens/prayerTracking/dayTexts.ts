import type { Translate } from '@/i18n';
import { getDayShortName, getMonthShortName } from '@/utils/calendarNames';

/** "7 MAR" */
export function dateText(date: string, t: Translate): string {
  const [, month = 1, day = 1] = date.split('-').map(Number);
  return t('dates.day', { day, month: getMonthShortName(month - 1, t) });
}

export const weekdayText = (date: string, t: Translate): string => getDayShortName(new Date(date).getUTCDay(), t);
