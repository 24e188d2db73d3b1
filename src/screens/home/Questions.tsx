import { useIsFocused } from '@react-navigation/native';
import { CalculationMethodIntroSheet } from '@/components/home/CalculationMethodIntroSheet';
import { LocationMismatchSheet } from '@/components/locationMismatch/LocationMismatchSheet';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { DEFAULT_MADHAB, DEFAULT_METHOD } from '@/constants/defaults';
import { useLocationMismatch } from '@/hooks/useLocationMismatch';
import type { PrayerEntry, SuggestedMethodReply } from '@/services/prayerTimes';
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
  const { method, madhab, setMethod, setMadhab } = useCalculationMethod();
  const hasTimes = prayers.length > 0;
  const mayAsk = useIsFocused() && !isBusy;

  useSkippedLocationAlert();
  const mismatch = useLocationMismatch({ locationSource: source, contextLocation: location, switchToGps, showToast });

  /** The first run has chosen for the place that it knew; without one, the defaults still stand for whatever place came later. */
  const adopt = (usual: SuggestedMethodReply) => {
    if (method !== DEFAULT_METHOD || madhab !== DEFAULT_MADHAB) return;
    if (usual.method !== method) void setMethod(usual.method);
    if (usual.madhab && usual.madhab !== madhab) void setMadhab(usual.madhab);
  };
  const mayOffer = hasTimes && !skippedLocation && !mismatch.visible && mayAsk;
  const { intro, close, rememberAnswer } = useMethodIntro(location, mayOffer, adopt);
  return (
    <>
      <CalculationMethodIntroSheet
        visible={intro !== null}
        onClose={close}
        recommendedMethod={intro?.recommendedMethod ?? null}
        countryName={intro?.countryName ?? null}
        currentMethod={method}
        onSelect={(id) => {
          rememberAnswer();
          void setMethod(id);
        }}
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
