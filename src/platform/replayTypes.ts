import type { ReactNode } from 'react';

export interface Keyframe {
  /** From 0 to 1 of the whole duration; two at one place make a leap. */
  at: number;
  opacity: number;
  translateY: number;
}

export interface ReplayProps {
  /** Each new value plays the motion from its beginning; the first one doesn't. */
  on: unknown;
  keyframes: readonly Keyframe[];
  duration: number;
  children: ReactNode;
}
