import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { colors } from '@/theme/colors';
import { duration } from '@/theme/motion';
import type { PrayerKey } from '@/utils/prayerNames';
import { useReducedMotion } from './useReducedMotion';

type Sky = (typeof colors.skyGradients)[PrayerKey];

export interface SkyGradientState {
  activePrayerKey: PrayerKey;
  activeColors: Sky['colors'];
  activeStops: Sky['stops'];
  isDarkSky: boolean;
  incomingOpacity: Animated.Value;
  /** The sky that the active one fades in over; null at rest. */
  previousPrayerKey: PrayerKey | null;
  previousColors: Sky['colors'] | null;
  previousStops: Sky['stops'] | null;
  outgoingOpacity: Animated.Value;
}

interface Fade {
  active: PrayerKey;
  previous: PrayerKey | null;
  incoming: Animated.Value;
}

/** The former sky stays whole until it is covered: through two half-transparent ones the dark behind them would show. */
const outgoingOpacity = new Animated.Value(1);

/** The sky of the current prayer; the night's while none is known. */
export function useSkyGradient(prayerKey?: PrayerKey | null): SkyGradientState {
  const wanted = prayerKey && prayerKey in colors.skyGradients ? prayerKey : 'yatsi';
  const reducedMotion = useReducedMotion();
  const [fade, setFade] = useState<Fade>(() => ({ active: wanted, previous: null, incoming: new Animated.Value(1) }));
  const { active, previous, incoming } = fade;

  // A key that comes during a crossfade waits for its end. The new sky is made transparent before it is
  // first drawn: one that started its fade only afterwards would flash.
  if (active !== wanted && !previous) {
    setFade({ active: wanted, previous: reducedMotion ? null : active, incoming: new Animated.Value(reducedMotion ? 1 : 0) });
  }

  useEffect(() => {
    if (!previous) return;
    const crossfade = Animated.timing(incoming, {
      toValue: 1,
      duration: duration.skyGradientCrossfade,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: nativeDriver,
    });
    crossfade.start(() => setFade((shown) => ({ ...shown, previous: null })));
  }, [previous, incoming]);

  const sky = colors.skyGradients[active];
  const outgoing = previous && colors.skyGradients[previous];
  return {
    activePrayerKey: active,
    activeColors: sky.colors,
    activeStops: sky.stops,
    isDarkSky: sky.isDarkSky,
    incomingOpacity: incoming,
    previousPrayerKey: previous,
    previousColors: outgoing && outgoing.colors,
    previousStops: outgoing && outgoing.stops,
    outgoingOpacity,
  };
}
