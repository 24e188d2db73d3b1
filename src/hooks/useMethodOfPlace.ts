import { useEffect, useEffectEvent, useState } from 'react';
import { CALCULATION_METHODS, hasOneAfternoon } from '@/constants/calculationMethods';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { useLocation } from '@/contexts/LocationContext';
import { useToast } from '@/contexts/ToastContext';
import { i18n } from '@/i18n';
import { type Choice, isMethodIntroduced, keepPlaceOfMethod, markEarlierMethod } from '@/services/methodChoice';
import { useNewest } from '@/utils/newest';
import { wait } from '@/utils/wait';
import { useAfterInteractions } from './useAfterInteractions';
import { useUsualMethod } from './useUsualMethod';

/** The new place has a toast of its own, which the user reads first. */
const AFTER_PLACE_MS = 2500;
const SHOWN_MS = 5000;

/** Takes up what is usual at each new place for all that the user hasn't picked, and tells them. */
export function useMethodOfPlace(): void {
  const { showToast } = useToast();
  const { location, source } = useLocation();
  const { method, suggest, picked } = useCalculationMethod();
  // The start has more urgent questions, and what is usual in a city that only stands in says nothing.
  const mayAsk = useAfterInteractions() && source !== 'default';
  const usual = useUsualMethod(mayAsk ? location : null);
  /** Where the app was used last. */
  const [lastPlace] = useState(source === 'default' ? null : location);
  useEffect(() => {
    if (mayAsk && lastPlace) keepPlaceOfMethod(lastPlace).catch(() => undefined);
  }, [mayAsk, lastPlace]);

  const offers = useNewest();
  const hasPickedSince = useEffectEvent((before: Choice) =>
    (['method', 'madhab'] as const).some((name) => picked[name] && picked[name] !== before[name]),
  );
  const takeUp = useEffectEvent(async (offered: Choice) => {
    const isNewest = offers.begin();
    if (lastPlace) await markEarlierMethod(lastPlace).catch(() => undefined);
    // Meanwhile the phone may have been found elsewhere.
    if (!isNewest()) return;
    const changed = await suggest(offered);
    const afternoon = changed.madhab && !hasOneAfternoon(method) && ('prayers.ikindi' as const);
    const choice = CALCULATION_METHODS.find(({ id }) => id === changed.method)?.name ?? afternoon;
    // The first time a sheet tells of the method, in place of the toast.
    if (!choice || !(await isMethodIntroduced())) return;
    await wait(AFTER_PLACE_MS);
    // The answer to a choice that the user has made meanwhile stays, and the news may no longer hold.
    if (hasPickedSince(picked)) return;
    showToast(i18n.t('toasts.usualHere', { choice: i18n.t(choice) }), 'info', SHOWN_MS);
  });
  useEffect(() => {
    if (usual) void takeUp(usual);
  }, [usual]);
}

export function MethodOfPlaceManager(): null {
  useMethodOfPlace();
  return null;
}
