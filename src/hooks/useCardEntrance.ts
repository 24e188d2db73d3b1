import { useEffect, useEffectEvent, useState } from 'react';
import { Animated } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { useReducedMotion } from './useReducedMotion';

const BELOW = 8;

/** The style with which a card fades in and rises into place once, `delay` ms after it was first shown. */
export function useCardEntrance(delay = 0) {
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [translateY] = useState(() => new Animated.Value(BELOW));

  // A card that moves to another place in its list doesn't enter again.
  const begin = useEffectEvent(() => {
    const entrance = Animated.sequence([
      Animated.delay(delay),
      Animated.parallel([
        Animated.timing(opacity, { toValue: 1, duration: 400, useNativeDriver: nativeDriver }),
        Animated.spring(translateY, { toValue: 0, damping: 15, stiffness: 120, useNativeDriver: nativeDriver }),
      ]),
    ]);
    entrance.start();
    return () => entrance.stop();
  });
  useEffect(() => {
    if (!reduced) return begin();
    opacity.setValue(1);
    translateY.setValue(0);
  }, [reduced, opacity, translateY]);

  return { opacity, transform: [{ translateY }] };
}
