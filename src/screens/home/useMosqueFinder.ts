import { useLocation } from '@/contexts/LocationContext';
import { useTranslation } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import { askLocationPermission, readLocationPermission } from '@/platform/location';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { useHomeNavigation } from './useHomeNavigation';

/** Opens the mosque finder, and asks for the location that its list is made for. */
export function useMosqueFinder() {
  const { t } = useTranslation();
  const { navigate } = useHomeNavigation();
  const { switchToGps } = useLocation();

  const refuse = () =>
    showAlert(t('alerts.locationPermissionRequired'), t('alerts.locationPermissionForMosque'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('alerts.openSettings'), onPress: () => void safeOpenSettings() },
    ]);
  return async () => {
    const { status } = await readLocationPermission();
    if (status !== 'granted') {
      if ((await askLocationPermission()).status !== 'granted') return refuse();
      // The prayer times follow the phone too; to find it can take a while.
      void switchToGps();
    }
    navigate('MosqueFinder');
  };
}
