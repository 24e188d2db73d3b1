import { useEffect, useEffectEvent } from 'react';
import { useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { showAlert } from '@/platform/alerts';

const DELAY_MS = 1000;

/** Asks once more for the place of a user who went on without one. */
export function useSkippedLocationAlert() {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const { skippedLocation, switchToGps, clearSkippedStatus } = useLocation();

  const allow = async () => {
    const end = await switchToGps();
    if (end === 'denied') return;
    await clearSkippedStatus();
    if (end === 'switched') showToast(t('toasts.locationSuccess'), 'success');
  };
  const ask = useEffectEvent(() =>
    showAlert(t('alerts.locationPermission'), t('alerts.locationPermissionMessage'), [
      { text: t('common.later'), style: 'cancel' },
      { text: t('common.allow'), onPress: () => void allow() },
    ]),
  );
  useEffect(() => {
    if (!skippedLocation) return;
    const timer = setTimeout(() => ask(), DELAY_MS);
    return () => clearTimeout(timer);
  }, [skippedLocation]);
}
