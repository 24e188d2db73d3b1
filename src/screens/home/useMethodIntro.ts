import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { UserLocation } from '@/contexts/LocationContext';
import { isMethodIntroduced, rememberIntroduction } from '@/services/methodChoice';
import { getSuggestedMethod, type SuggestedMethodReply } from '@/services/prayerTimes';
import { useNewest } from '@/utils/newest';
import { retry } from '@/utils/retry';
import { wait } from '@/utils/wait';

interface MethodIntro {
  recommendedMethod: string;
  countryName: string | null;
  /** The recommended method is the one in use. */
  isSelected: boolean;
}

/** So long the user sees the home screen itself, before the offer covers it. */
const DELAY_MS = 800;

/**
 * Offers the calculation method that is common at the user's place, until they have answered the offer once.
 * `adopt` puts that method to use beforehand, and tells whether it is in use: the user may have picked another.
 */
export function useMethodIntro(place: UserLocation | null, hasTimes: boolean, adopt: (usual: SuggestedMethodReply) => boolean) {
  const [intro, setIntro] = useState<MethodIntro | null>(null);
  const isClosed = useRef(false);
  const isSelected = useRef<boolean>(undefined);
  const runs = useNewest();

  const offer = useEffectEvent(async (latitude: number, longitude: number) => {
    const isNewest = runs.begin();
    if (await isMethodIntroduced()) return;
    const usual = await retry(() => getSuggestedMethod(latitude, longitude));
    await wait(DELAY_MS);
    if (!isNewest() || !usual.method) return;
    // The times of a method that was picked in the offer begin a new run, which mustn't undo the pick.
    if (isSelected.current === undefined) isSelected.current = adopt(usual);
    const countryName = usual.countryName || place?.country || null;
    setIntro({ recommendedMethod: usual.method, countryName, isSelected: isSelected.current });
  });

  const { latitude, longitude, country } = place ?? {};
  useEffect(() => {
    if (!hasTimes || !latitude || !longitude || isClosed.current) return;
    // Without an answer there is nothing to offer; the next start asks again.
    offer(latitude, longitude).catch(() => undefined);
    return runs.cancel;
  }, [hasTimes, latitude, longitude, country, runs]);

  const close = () => {
    isClosed.current = true;
    runs.cancel();
    setIntro(null);
    rememberIntroduction();
  };
  return { intro, close };
}
