import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { type SelectedPlace, useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { ManualLocationModal } from './ManualLocationModal';

/** Lets the user choose the place of their prayer times, and tells how it ended. */
export function PlacePicker({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const { method } = useCalculationMethod();
  const { source, setManualLocation, switchToGps } = useLocation();

  const pick = async (place: SelectedPlace) => {
    await setManualLocation(place);
    showToast(t('location.locationUpdated'), 'success');
  };
  const locate = async () => {
    const end = await switchToGps();
    if (end === 'switched') showToast(t('toasts.gpsEnabled'), 'success');
    else if (end === 'unchanged') showToast(t('qiblaScreen.locationFailed'), 'error');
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
