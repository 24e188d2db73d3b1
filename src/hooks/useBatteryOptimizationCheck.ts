import { useEffect, useState } from 'react';
import { onNotificationShown } from '@/platform/notifications';
import { storage } from '@/platform/storage';
import { hasLostAdhan } from '@/services/notificationPlan/lostAdhans';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { DAY_MS, MINUTE_MS } from '@/utils/wallClock';

const DISMISSED_KEY = '@battery_opt_warning_dismissed';
const LATE_MS = 3 * MINUTE_MS;
const QUIET_MS = 7 * DAY_MS;

async function wasDismissedLately(): Promise<boolean> {
  const at = Number(await storage.getItem(DISMISSED_KEY).catch(() => null));
  return at > 0 && Math.abs(Date.now() - at) < QUIET_MS;
}

/** Notices when the phone, to save its battery, holds back an adhan or drops it. Warns once, and not again for a week after a "no". */
export function useBatteryOptimizationCheck() {
  const [showBatteryWarning, setShown] = useState(false);

  useEffect(() => {
    let hasWarned = false;
    const warn = () => {
      if (hasWarned) return;
      void wasDismissedLately().then((isQuiet) => {
        if (isQuiet) return;
        hasWarned = true;
        setShown(true);
      });
    };
    const stops = [
      onNotificationShown(({ data: { type, scheduledAt } }) => {
        if (type === 'prayer_time' && typeof scheduledAt === 'number' && Date.now() - scheduledAt > LATE_MS) warn();
      }),
      hasLostAdhan.subscribe((isLost) => isLost && warn()),
    ];
    if (hasLostAdhan.getState()) warn();
    return () => stops.forEach((stop) => stop());
  }, []);

  return {
    showBatteryWarning,
    dismissWarning: async (): Promise<void> => {
      setShown(false);
      await storage.setItem(DISMISSED_KEY, String(Date.now())).catch(() => undefined);
    },
    openBatterySettings: () => void safeOpenSettings(),
  };
}
