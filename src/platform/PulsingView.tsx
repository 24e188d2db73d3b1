import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface PulsingViewProps {
  isPulsing: boolean;
  /** How large it grows, as a factor. */
  scale: number;
  /** Of one pulse, in milliseconds. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Grows and shrinks for as long as it is told, without the script's help. */
export function PulsingView({ isPulsing, scale, duration, style, children }: PulsingViewProps) {
  const [size] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!isPulsing) return;
    const to = (toValue: number) => Animated.timing(size, { toValue, duration: duration / 2, useNativeDriver: true });
    const pulse = Animated.loop(Animated.sequence([to(scale), to(1)]));
    pulse.start();
    return () => {
      pulse.stop();
      size.setValue(1);
    };
  }, [isPulsing, scale, duration, size]);
  return <Animated.View style={[style, { transform: [{ scale: size }] }]}>{children}</Animated.View>;
}
