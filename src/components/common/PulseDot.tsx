import { memo } from 'react';
import Reanimated from 'react-native-reanimated';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { breathing } from './breathing';

/** A softly breathing dot that marks what is live or current. */
export const PulseDot = memo(function PulseDot({ color, size }: { color: string; size: number }) {
  const reduced = useReducedMotion();
  return (
    <Reanimated.View
      style={[{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }, !reduced && PULSE]}
    />
  );
});

const PULSE = breathing(0.5, 1, 900);
