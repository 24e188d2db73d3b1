import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { useReducedMotion } from './useReducedMotion';

/**
 * A value that swings between two others, each way in `legMs`; without it, or with reduced motion, it rests at `from`.
 * It begins after `delayMs`, so that several can follow one another.
 */
export function useBreath(from: number, to: number, legMs: number | undefined, delayMs = 0): Animated.Value {
  const reduced = useReducedMotion();
  const [value] = useState(() => new Animated.Value(from));
  useEffect(() => {
    if (reduced || legMs === undefined) {
      value.setValue(from);
      return;
    }
    // No interaction: in a browser, lists draw their further rows only once all of those have ended.
    const motion = { duration: legMs, easing: Easing.inOut(Easing.ease), useNativeDriver: nativeDriver, isInteraction: false };
    const leg = (toValue: number) => Animated.timing(value, { toValue, ...motion });
    const breath = Animated.sequence([Animated.delay(delayMs), Animated.loop(Animated.sequence([leg(to), leg(from)]))]);
    breath.start();
    return () => breath.stop();
  }, [delayMs, from, legMs, reduced, to, value]);
  return value;
}
