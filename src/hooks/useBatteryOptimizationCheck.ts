/*
 * Two signals lead to the same warning: an adhan shown too late, and the store that says one was
 * lost. Either first asks the stored dismissal, and only then does the state change that the
 * screen shows.
 */
import { useEffect, useState } from 'react';
import { onNotificationShown } from '@/platform/notifications';
import { createDismissal } from '@/services/dismissal';
import { hasLostAdhan } from '@/services/notificationPlan/lostAdhans';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { MINUTE_MS } from '@/utils/wallClock';

const dismissal = createDismissal('@battery_opt_warning_dismissed');
const LATE_MS = 3 * MINUTE_MS;

/** Notices when the phone, to save its battery, holds back an adhan or drops it. Warns once, and not again for a week after a "no". */
export function useBatteryOptimizationCheck() {
  const [showBatteryWarning, setShown] = useState(false);

  useEffect(() => {
    // Set only when a warning really shows. An attempt silenced by a recent "no" doesn't use it
    // up, so a later adhan can still warn without a remount.
    let hasWarned = false;
    const warn = () => {
      if (hasWarned) return;
      void dismissal.isRecent().then((isQuiet) => {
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
    // The subscription reports changes only; a loss noted before mounting has to be read here.
    if (hasLostAdhan.getState()) warn();
    return () => stops.forEach((stop) => stop());
  }, []);

  return {
    showBatteryWarning,
    dismissWarning: async (): Promise<void> => {
      setShown(false);
      await dismissal.note();
    },
    openBatterySettings: () => void safeOpenSettings(),
  };
}
