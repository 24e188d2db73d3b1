import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface BreathingViewProps {
  /** While it doesn't breathe, it has its style's opacity. */
  isBreathing?: boolean;
  /** The opacities between which it swings. */
  faintest: number;
  fullest: number;
  /** From `faintest` to `fullest`, or back, in milliseconds. */
  legMs: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** One motion fades there and back: of two in a row, the script would have to begin each. */
const thereAndBack = (time: number) => (1 - Math.cos(2 * Math.PI * time)) / 2;

/** Grows fainter and fuller for as long as it is told, without the script's help. */
export function BreathingView({ isBreathing = true, faintest, fullest, legMs, style, children }: BreathingViewProps) {
  const [breath] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isBreathing) return;
    const swing = Animated.loop(Animated.timing(breath, { toValue: 1, duration: 2 * legMs, easing: thereAndBack, useNativeDriver: true }));
    swing.start();
    return () => swing.stop();
  }, [isBreathing, legMs, breath]);
  const opacity = breath.interpolate({ inputRange: [0, 1], outputRange: [faintest, fullest] });
  return <Animated.View style={[style, isBreathing && { opacity }]}>{children}</Animated.View>;
}
