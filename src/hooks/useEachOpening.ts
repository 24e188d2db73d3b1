import { useEffect, useEffectEvent } from 'react';
import { onForeground } from '@/platform/lifecycle';

/** Acts at the start and at each return to the app, by what was drawn last; not while `isDue` is false. */
export function useEachOpening(act: (isReturn: boolean) => void, isDue = true): void {
  const actNow = useEffectEvent(act);
  useEffect(() => {
    if (!isDue) return;
    actNow(false);
    return onForeground(() => actNow(true));
  }, [isDue]);
}
