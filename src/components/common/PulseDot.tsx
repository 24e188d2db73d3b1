import { memo } from 'react';
import Reanimated from 'react-native-reanimated';
import { useReducedMotion } from '@/hooks/useReducedMotion';

/** A softly breathing dot that marks what is live or current. */
export const PulseDot = memo(function PulseDot({ color, size }: { color: string; size: number }) {
  const reduced = useReducedMotion();
  return (
    <Reanimated.View
      style={[{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }, !reduced && PULSE]}
    />
  );
});

/** The device breathes by itself: an animated value would have a browser draw the dot anew sixty times a second. */
const PULSE = {
  animationName: { from: { opacity: 0.5 }, to: { opacity: 1 } },
  animationDuration: 900,
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;
