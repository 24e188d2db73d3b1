import { useLocation } from '@/contexts/LocationContext';
import { useTranslation } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import { readLocationPermission } from '@/platform/location';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { useHomeNavigation } from './useHomeNavigation';

/** Opens the mosque finder, which has nothing to show without the permission to locate the phone. */
export function useMosqueFinder() {
  const { t } = useTranslation();
  const { navigate } = useHomeNavigation();
  const { switchToGps } = useLocation();

  return async () => {
    const { status } = await readLocationPermission().catch(() => ({ status: 'undetermined' }));
    if (status === 'granted' || (await switchToGps()) !== 'denied') {
      navigate('MosqueFinder');
      return;
    }
    showAlert(t('alerts.locationPermissionRequired'), t('alerts.locationPermissionForMosque'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('alerts.openSettings'), onPress: () => void safeOpenSettings() },
    ]);
  };
}
