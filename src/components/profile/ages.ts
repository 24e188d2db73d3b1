import type { Translate } from '@/i18n';
import { MINUTE_MS } from '@/utils/wallClock';

/** How long ago `time` was, in each unit by itself. What lies ahead, by a clock that differs, is just now. */
function ageOf(time: string) {
  const minutes = Math.max(0, Math.floor((Date.now() - Date.parse(time)) / MINUTE_MS));
  const hours = Math.floor(minutes / 60);
  return { minutes, hours, days: Math.floor(hours / 24) };
}

export function syncAge(time: string | null | undefined, t: Translate): string {
  if (!time) return '—';
  const { minutes, hours, days } = ageOf(time);
  if (minutes < 1) return t('profileScreen.justNow');
  if (hours < 1) return t('profileScreen.minutesAgo', { minutes });
  if (days < 1) return t('profileScreen.hoursAgo', { hours });
  return t('profileScreen.daysAgo', { days });
}

export function deviceAge(lastActive: string, t: Translate): string {
  const { hours, days } = ageOf(lastActive);
  if (hours < 1) return t('syncScreen.justNow');
  if (days < 1) return t('syncScreen.hoursAgo', { count: hours });
  return t('syncScreen.daysAgo', { count: days });
}

export function sessionAge(createdAt: string, t: Translate): string {
  const { hours, days } = ageOf(createdAt);
  if (hours < 1) return t('securityScreen.justNow');
  const time = days < 1 ? t('security.sessionHours', { count: hours }) : t('security.sessionDays', { count: days });
  return t('security.lastSession', { time });
}
