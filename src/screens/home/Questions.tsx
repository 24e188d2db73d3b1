import { useIsFocused } from '@react-navigation/native';
import { CalculationMethodIntroSheet } from '@/components/home/CalculationMethodIntroSheet';
import { LocationMismatchSheet } from '@/components/locationMismatch/LocationMismatchSheet';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { useLocationMismatch } from '@/hooks/useLocationMismatch';
import type { PrayerEntry } from '@/services/prayerTimes';
import { useMethodIntro } from './useMethodIntro';
import { useSkippedLocationAlert } from './useSkippedLocationAlert';

interface QuestionsProps {
  prayers: PrayerEntry[];
  /** The user is doing something on the screen that a question would interrupt. */
  isBusy: boolean;
}

/** What the app asks by itself while the user looks at the screen: never two things at a time. */
export function Questions({ prayers, isBusy }: QuestionsProps) {
  const { location, source, skippedLocation, switchToGps } = useLocation();
  const { showToast } = useToast();
  const { method, setMethod } = useCalculationMethod();
  const hasTimes = prayers.length > 0;
  const mayAsk = useIsFocused() && !isBusy;

  useSkippedLocationAlert();
  const mismatch = useLocationMismatch({ locationSource: source, contextLocation: location, switchToGps, showToast });
  const { intro, close } = useMethodIntro(location, hasTimes && !skippedLocation && !mismatch.visible && mayAsk);
  return (
    <>
      <CalculationMethodIntroSheet
        visible={intro !== null}
        onClose={close}
        recommendedMethod={intro?.recommendedMethod ?? null}
        countryName={intro?.countryName ?? null}
        currentMethod={method}
        onSelect={setMethod}
      />
      <LocationMismatchSheet
        {...mismatch}
        visible={mismatch.visible && !intro && mayAsk}
        manualLocation={{ city: location?.city ?? '', country: location?.country ?? '' }}
        manualPrayerTimes={hasTimes ? prayers : null}
      />
    </>
  );
}
