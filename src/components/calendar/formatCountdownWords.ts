import type { Translate } from '@/i18n';

/** "2 hours 5 minutes", for who hears a countdown. */
export function formatCountdownWords(minutes: number, t: Translate): string {
  const h = Math.floor(minutes / 60);
  return h > 0 ? t('ramadan.hoursMinutes', { h, m: minutes % 60 }) : t('ramadan.minutesOnly', { m: minutes });
}
