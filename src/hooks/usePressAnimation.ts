import { useState } from 'react';
import { Animated } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { useReducedMotion } from './useReducedMotion';

/** Shrinks a card a little while it is pressed: give the handlers to its pressable and the scale to its look. */
export function usePressAnimation(toValue = 0.96) {
  const reduced = useReducedMotion();
  const [scaleAnim] = useState(() => new Animated.Value(1));
  const spring = (scale: number) => {
    if (reduced) {
      scaleAnim.setValue(1);
      return;
    }
    Animated.spring(scaleAnim, { toValue: scale, speed: 50, bounciness: 4, useNativeDriver: nativeDriver }).start();
  };
  return { scaleAnim, onPressIn: () => spring(toValue), onPressOut: () => spring(1) };
}
