import { useEffect, useState } from 'react';
import { useNotificationSettings } from '@/contexts/NotificationSettingsContext';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { onForeground } from '@/platform/lifecycle';
import { askToBePunctual, canBePunctual, canNotify } from '@/platform/notifications';
import { createDismissal } from '@/services/dismissal';

const dismissal = createDismissal('@late_adhan_warning_dismissed');

const isToldLate = async () => (await canNotify()) && !(await canBePunctual()) && !(await dismissal.isRecent());

/** Notices that the phone may call adhans up to an hour late, for it allows the app no alarms. New installations begin so. */
export function useLateAdhans() {
  const { settings } = useNotificationSettings();
  const [isLate, setLate] = useState(false);

  useEffect(() => {
    const look = () => void isToldLate().then(setLate, () => undefined);
    const task = runAfterInteractions(look);
    const stop = onForeground(look);
    return () => {
      task.cancel();
      stop();
    };
  }, []);

  return {
    showLateWarning: isLate && settings.globalEnabled,
    dismissLateWarning: (): void => {
      setLate(false);
      void dismissal.note();
    },
    /** The return from the system's page brings a new plan, which goes by the user's answer. */
    allowAlarms: () => void askToBePunctual().then((can) => setLate(!can), () => undefined),
  };
}
