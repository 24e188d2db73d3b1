import { parseMadhab, parseMethod } from '@/constants/calculationMethods';
import { DEFAULT_MADHAB, DEFAULT_METHOD } from '@/constants/defaults';
import type { LanguageCode } from '@/i18n';
import { storage } from '@/platform/storage';
import { hasStoredPlace } from '@/services/placeRecord';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { isRecord, parseJson, readText } from '@/utils/json';

/** Holds "true" once the first run is over. */
export const ONBOARDING_DONE_KEY = FIRST_RECORDS.firstRunDone;

/** Whether the first run is over. If its record can't be read, it counts as over for whoever has a place already. */
export async function isFirstRunOver(): Promise<boolean> {
  const done = await storage.getItem(ONBOARDING_DONE_KEY).catch(() => undefined);
  if (done === null || done === 'true') return done === 'true';
  // Better to greet a known user once more than to show an empty app.
  return hasStoredPlace().catch(() => false);
}

export interface OnboardingProgress {
  /**
   * "locating": the place is asked for and looked for. "located": the day's times show.
   * "notifying": the notifications are asked for. "notified": samples of them show.
   */
  currentState: 'initial' | 'locating' | 'located' | 'notifying' | 'notified';
  detectedLanguage: LanguageCode | null;
  /** A place is known. */
  locationGranted: boolean;
  detectedCity: string | null;
  /** A name or an ISO code. */
  detectedCountry: string | null;
  selectedMethod: string;
  selectedMadhab: string;
  notificationGranted: boolean;
}

export const FRESH_PROGRESS: OnboardingProgress = {
  currentState: 'initial',
  detectedLanguage: null,
  locationGranted: false,
  detectedCity: null,
  detectedCountry: null,
  selectedMethod: DEFAULT_METHOD,
  selectedMadhab: DEFAULT_MADHAB,
  notificationGranted: false,
};

/** Where a first run that was closed goes on: at the last step that had an answer. Undefined: from the beginning. */
export function resumeProgress(saved: string | null): Omit<OnboardingProgress, 'detectedLanguage'> | undefined {
  const record = saved === null ? undefined : parseJson(saved);
  if (!isRecord(record)) return undefined;

  const isLocated =
    record.currentState === 'located' ||
    (record.currentState === 'notifying' && record.locationGranted === true) ||
    // Earlier versions counted their steps.
    (record.currentState === undefined && Number(record.currentStep) >= 3);
  if (!isLocated && record.currentState !== 'notified') return undefined;

  return {
    currentState: isLocated ? 'located' : 'notified',
    locationGranted: isLocated || record.locationGranted === true,
    detectedCity: readText(record.detectedCity) ?? null,
    detectedCountry: readText(record.detectedCountry) ?? null,
    selectedMethod: parseMethod(record.selectedMethod) ?? FRESH_PROGRESS.selectedMethod,
    selectedMadhab: parseMadhab(record.selectedMadhab) ?? FRESH_PROGRESS.selectedMadhab,
    notificationGranted: record.notificationGranted === true,
  };
}
