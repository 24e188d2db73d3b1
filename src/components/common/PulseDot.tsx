import { memo, useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { nativeDriver } from '@/platform/nativeDriver';

const FAINT = 0.5;

/** A softly breathing dot that marks what is live or current. */
export const PulseDot = memo(function PulseDot({ color, size }: { color: string; size: number }) {
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(FAINT));
  useEffect(() => {
    if (reduced) {
      opacity.setValue(1);
      return;
    }
    opacity.setValue(FAINT);
    const to = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 900, easing: Easing.inOut(Easing.ease), useNativeDriver: nativeDriver });
    const breath = Animated.loop(Animated.sequence([to(1), to(FAINT)]));
    breath.start();
    return () => breath.stop();
  }, [reduced, opacity]);

  return <Animated.View style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color, opacity }} />;
});
