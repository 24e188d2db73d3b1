import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { type SelectedPlace, useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { ManualLocationModal } from './ManualLocationModal';

interface PlacePickerProps {
  visible: boolean;
  onClose: () => void;
  /** The message at the end. "locationChanged" names the new place, for screens that don't show it. */
  toldBy?: 'location.locationUpdated' | 'toasts.locationChanged' | 'imsakiye.placeChanged';
}

/** Lets the user choose the place of their prayer times, and tells how it ended. */
export function PlacePicker({ visible, onClose, toldBy = 'location.locationUpdated' }: PlacePickerProps) {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const { method } = useCalculationMethod();
  const { source, setManualLocation, switchToGps } = useLocation();

  const pick = async (place: SelectedPlace) => {
    await setManualLocation(place);
    showToast(t(toldBy, { locationName: place.name }), 'success');
  };
  const locate = async () => {
    const end = await switchToGps();
    if (end === 'switched') showToast(t('toasts.gpsEnabled'), 'success');
    else if (end === 'unchanged') showToast(t('qiblaScreen.locationFailed'), 'error');
    else if (end === 'denied')
      showAlert(t('qiblaScreen.locationRequired'), t('alerts.locationPermissionMessage'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('qiblaScreen.openSettings'), onPress: () => void safeOpenSettings() },
      ]);
  };
  return (
    <ManualLocationModal
      visible={visible}
      onClose={onClose}
      onSelectLocation={pick}
      onEnableGPS={locate}
      showGPSButton={source !== 'gps'}
      method={method}
    />
  );
}
