import { useEffect } from 'react';
import { useLocation } from '@/contexts/LocationContext';
import { useTranslation } from '@/i18n';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { onForeground } from '@/platform/lifecycle';
import { isPhysicalDevice } from '@/platform/notifications';
import { registerNotificationTask } from '@/platform/notificationTask';
import { getDeviceId } from '@/services/deviceId';
import { UNNAMED } from '@/services/gpsPlace';
import type * as Planner from '@/services/notificationPlan';
import { refreshPushToken } from '@/services/pushRegistration';
import { usePrayerTimes } from './usePrayerTimes';

/** A browser that can't load it has the plan of its last visit. */
const withPlanner = (use: (planner: typeof Planner) => void) =>
  runAfterInteractions(() => void import('@/services/notificationPlan').then(use).catch(() => undefined));

/** Keeps the coming week's notifications planned: by new times, in another place or language, and with every new day. */
export function useNotificationScheduleManager(): void {
  const { t } = useTranslation();
  const { weeklyData, effectiveTimezone, eidPrayerTime, isFallback } = usePrayerTimes();
  const { location, source } = useLocation();

  // Nothing is announced for a place that isn't the user's, or from times that only fill the screen.
  const isCertain = weeklyData.length > 0 && !isFallback && source !== null && source !== 'default';
  const city = location?.city === UNNAMED ? undefined : location?.city;
  const times: Planner.PlanTimes | null = isCertain ? { days: weeklyData, timezone: effectiveTimezone, city, eidPrayerTime } : null;
  // As a text, since every drawing makes the same times anew.
  const news = JSON.stringify(times);

  useEffect(() => {
    const task = withPlanner(({ planFrom }) => planFrom(JSON.parse(news) as Planner.PlanTimes | null));
    return () => task.cancel();
    // The function of the texts changes with the language.
  }, [news, t]);

  useEffect(() => onForeground(() => void withPlanner(({ planNewDay }) => planNewDay())), []);

  useEffect(() => {
    // Without it the buttons of a notification wait for the next start of the app.
    const task = runAfterInteractions(() => void registerNotificationTask().catch(() => undefined));
    return () => task.cancel();
  }, []);

  const latitude = location?.latitude;
  const longitude = location?.longitude;
  useEffect(() => {
    const task = runAfterInteractions(() => {
      if (isPhysicalDevice()) void getDeviceId().then((id) => refreshPushToken(id, latitude, longitude)).catch(() => undefined);
    });
    return () => task.cancel();
  }, [latitude, longitude]);
}

export function NotificationScheduleManager(): null {
  useNotificationScheduleManager();
  return null;
}
