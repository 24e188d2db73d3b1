import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Reanimated from 'react-native-reanimated';

export interface BreathingViewProps {
  /** Otherwise it is as full as its style has it. */
  isBreathing?: boolean;
  /** The opacities between which it swings. */
  faintest: number;
  fullest: number;
  /** Of each way, in milliseconds. */
  legMs: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Grows fainter and fuller for as long as it is told, without the script's help. */
export function BreathingView({ isBreathing = true, faintest, fullest, legMs, style, children }: BreathingViewProps) {
  const breath = {
    animationName: { from: { opacity: faintest }, to: { opacity: fullest } },
    animationDuration: legMs,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  } as const;
  return <Reanimated.View style={[style, isBreathing && breath]}>{children}</Reanimated.View>;
}
