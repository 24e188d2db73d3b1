import type { NotificationSettingsRecord } from '@/constants/notificationSettings';
import { DAY_MS, HOUR_MS, midnightOf, parseTimeOfDay } from '@/utils/wallClock';

/** For a moment by the wall clock the end of the quiet hours that it lies in; undefined outside them. */
export type QuietUntil = (wallClock: number) => number | undefined;

export function createQuietHours({ dndEnabled, dndStartTime, dndEndTime }: NotificationSettingsRecord): QuietUntil {
  if (!dndEnabled) return () => undefined;
  const start = parseTimeOfDay(dndStartTime || '22:00') ?? 22 * HOUR_MS;
  const end = parseTimeOfDay(dndEndTime || '07:00') ?? 7 * HOUR_MS;
  return (wallClock) => {
    const midnight = midnightOf(wallClock);
    const timeOfDay = wallClock - midnight;
    const isQuiet = start <= end ? timeOfDay >= start && timeOfDay < end : timeOfDay >= start || timeOfDay < end;
    if (!isQuiet) return undefined;
    return midnight + end + (timeOfDay < end ? 0 : DAY_MS);
  };
}
