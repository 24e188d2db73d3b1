import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { useReducedMotion } from './useReducedMotion';

const BELOW = 20;

/** The entrance of a centred card: it fades in while it rises into place. It closes at once. */
export function useModalAnimation(visible: boolean) {
  const reduced = useReducedMotion();
  const [fadeAnim] = useState(() => new Animated.Value(0));
  const [translateY] = useState(() => new Animated.Value(BELOW));

  useEffect(() => {
    if (!visible || reduced) {
      fadeAnim.setValue(visible ? 1 : 0);
      translateY.setValue(visible ? 0 : BELOW);
      return;
    }
    const entrance = Animated.parallel([
      Animated.timing(fadeAnim, { toValue: 1, duration: 200, useNativeDriver: nativeDriver }),
      Animated.spring(translateY, { toValue: 0, damping: 18, stiffness: 280, mass: 0.8, useNativeDriver: nativeDriver }),
    ]);
    entrance.start();
    return () => entrance.stop();
  }, [visible, reduced, fadeAnim, translateY]);

  return { fadeAnim, translateY };
}
