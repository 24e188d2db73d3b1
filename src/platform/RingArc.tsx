import { Animated } from 'react-native';
import { Circle } from 'react-native-svg';

export interface RingArcProps {
  /** From 0 to 1. */
  fraction: Animated.Value;
  center: number;
  radius: number;
  stroke: number;
  color: string;
}

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** The filled part of a ring, for use inside an `Svg`. It follows `fraction` as that changes. */
export function RingArc({ fraction, center, radius, stroke, color }: RingArcProps) {
  const length = 2 * Math.PI * radius;
  return (
    <AnimatedCircle
      cx={center}
      cy={center}
      r={radius}
      fill="none"
      stroke={color}
      strokeWidth={stroke}
      strokeLinecap="round"
      strokeDasharray={[length, length]}
      // Round ends would show a dot where there is nothing yet.
      strokeOpacity={fraction.interpolate({ inputRange: [0, 0.001], outputRange: [0, 1], extrapolate: 'clamp' })}
      strokeDashoffset={fraction.interpolate({ inputRange: [0, 1], outputRange: [length, 0], extrapolate: 'clamp' })}
    />
  );
}
