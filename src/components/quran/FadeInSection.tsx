import type { ReactNode } from 'react';
import { Animated } from 'react-native';
import { useCardEntrance } from '@/hooks/useCardEntrance';

/** Comes in `delay` ms after the screen. */
export function FadeInSection({ delay = 0, children }: { delay?: number; children: ReactNode }) {
  return <Animated.View style={useCardEntrance(delay)}>{children}</Animated.View>;
}
