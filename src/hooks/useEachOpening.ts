import { useEffect, useEffectEvent } from 'react';
import { onForeground } from '@/platform/lifecycle';

/** Acts at the start and at each return to the app, by what was drawn last. */
export function useEachOpening(act: (isReturn: boolean) => void): void {
  const actNow = useEffectEvent(act);
  useEffect(() => {
    actNow(false);
    return onForeground(() => actNow(true));
  }, []);
}
