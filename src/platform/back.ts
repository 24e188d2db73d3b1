import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Takes the system's back action while `active`; the newest taker comes first.
 * The handler closes what is open on top (a sheet, a search); screens are popped by the navigator.
 */
export function useBackAction(handler: () => void, active = true): void {
  const take = useEffectEvent(handler);
  useEffect(() => {
    if (!active) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      take();
      return true;
    });
    return () => subscription.remove();
  }, [active]);
}
