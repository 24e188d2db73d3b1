import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { colors } from '@/theme/colors';
import { duration } from '@/theme/motion';
import type { PrayerKey } from '@/utils/prayerNames';
import { useReducedMotion } from './useReducedMotion';

export interface SkyLayer {
  /** Tells it from an earlier layer with the same sky. */
  id: number;
  prayerKey: PrayerKey;
  opacity: Animated.Value;
}

export interface SkyGradientState {
  /** From the back to the front. More than one only while the newest fades in over the others. */
  layers: SkyLayer[];
  activePrayerKey: PrayerKey;
  isDarkSky: boolean;
}

/** The sky of the current prayer; the night's while none is known. */
export function useSkyGradient(prayerKey?: PrayerKey | null): SkyGradientState {
  const wanted = prayerKey && prayerKey in colors.skyGradients ? prayerKey : 'yatsi';
  const reducedMotion = useReducedMotion();
  const [layers, setLayers] = useState(() => [{ id: 0, prayerKey: wanted, opacity: new Animated.Value(1) }]);
  const newest = layers[layers.length - 1]!;

  // Made transparent before it is first drawn: a sky that started its fade only afterwards would flash.
  if (newest.prayerKey !== wanted) {
    const next = { id: newest.id + 1, prayerKey: wanted, opacity: new Animated.Value(reducedMotion ? 1 : 0) };
    setLayers(reducedMotion ? [next] : [...layers, next]);
  }

  const isFading = layers.length > 1;
  useEffect(() => {
    if (!isFading) return;
    const fade = Animated.timing(newest.opacity, {
      toValue: 1,
      duration: duration.skyGradientCrossfade,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: nativeDriver,
    });
    fade.start(({ finished }) => {
      if (finished) setLayers((shown) => (shown.at(-1) === newest ? [newest] : shown));
    });
  }, [isFading, newest]);

  return { layers, activePrayerKey: wanted, isDarkSky: colors.skyGradients[wanted].isDarkSky };
}
