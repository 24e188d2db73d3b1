import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface MovedViewProps {
  /** Must begin at 1, as `scale` must: a browser shows only what changes later. */
  opacity?: Animated.Value;
  scale?: Animated.Value;
  /** Must not set an opacity or a transform itself. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Follows an opacity or a scale that may change for hours, or at every tap, without being drawn anew. */
export function MovedView({ opacity, scale, style, children }: MovedViewProps) {
  return <Animated.View style={[style, opacity && { opacity }, scale && { transform: [{ scale }] }]}>{children}</Animated.View>;
}
