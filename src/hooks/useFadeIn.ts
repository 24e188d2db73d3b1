import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { useReducedMotion } from './useReducedMotion';

/** The opacity of a view that appears in `duration` ms. */
export function useFadeIn(duration: number): Animated.Value {
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (reduced) {
      opacity.setValue(1);
      return;
    }
    const entrance = Animated.timing(opacity, { toValue: 1, duration, useNativeDriver: nativeDriver });
    entrance.start();
    return () => entrance.stop();
  }, [duration, reduced, opacity]);
  return opacity;
}
