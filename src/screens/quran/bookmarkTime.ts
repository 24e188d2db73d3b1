import type { Translate } from '@/i18n';
import { dateInWords } from '@/utils/calendarNames';
import { wallClockAt } from '@/utils/wallClock';

/** How long ago a bookmark was made; after a month, on which day. */
export function formatBookmarkTime(createdAt: number, t: Translate, now = Date.now()): string {
  const minutes = Math.floor((now - createdAt) / 60_000);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return t('bookmarksScreen.justNow');
  if (minutes < 60) return t('bookmarksScreen.minutesAgo', { count: minutes });
  if (hours < 24) return t('bookmarksScreen.hoursAgo', { count: hours });
  if (days === 1) return t('bookmarksScreen.yesterday');
  if (days < 7) return t('bookmarksScreen.daysAgo', { count: days });
  if (days < 30) return t('bookmarksScreen.weeksAgo', { count: Math.floor(days / 7) });
  const date = new Date(wallClockAt(createdAt));
  return dateInWords(date, t, date.getUTCFullYear() !== new Date(wallClockAt(now)).getUTCFullYear());
}
