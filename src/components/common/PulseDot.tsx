import { memo } from 'react';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { BreathingView } from '@/platform/BreathingView';

/** A softly breathing dot that marks what is live or current. */
export const PulseDot = memo(function PulseDot({ color, size }: { color: string; size: number }) {
  const reduced = useReducedMotion();
  return (
    <BreathingView
      isBreathing={!reduced}
      faintest={0.5}
      fullest={1}
      legMs={900}
      style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }}
    />
  );
});
