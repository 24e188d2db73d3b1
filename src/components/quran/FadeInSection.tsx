import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { useCardEntrance } from '@/hooks/useCardEntrance';

/** Comes in `delay` ms after the screen. */
export function FadeInSection({ delay = 0, style, children }: { delay?: number; style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <Animated.View style={[style, useCardEntrance(delay)]}>{children}</Animated.View>;
}
