import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface ProgressRingProps {
  /** The outer diameter. */
  size: number;
  stroke: number;
  /** 0 to 1, from the top clockwise. */
  fraction: number | Animated.Value;
  color: string;
  trackColor: string;
  /** What stands inside. */
  children?: ReactNode;
}

export function ProgressRing({ size, stroke, fraction, color, trackColor, children }: ProgressRingProps) {
  const radius = (size - stroke) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth: stroke, fill: 'none' };
  const arc = { ...circle, stroke: color, strokeLinecap: 'round', strokeDasharray: [length, length] } as const;
  return (
    <View style={[styles.ring, { width: size, height: size }]}>
      <Svg width={size} height={size} style={styles.drawing}>
        <Circle {...circle} stroke={trackColor} />
        {typeof fraction !== 'number' ? (
          <AnimatedCircle
            {...arc}
            // Round ends would show a dot where there is nothing yet.
            strokeOpacity={fraction.interpolate({ inputRange: [0, 0.001], outputRange: [0, 1], extrapolate: 'clamp' })}
            strokeDashoffset={fraction.interpolate({ inputRange: [0, 1], outputRange: [length, 0], extrapolate: 'clamp' })}
          />
        ) : (
          fraction > 0 && <Circle {...arc} strokeDashoffset={length * (1 - Math.min(fraction, 1))} />
        )}
      </Svg>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  drawing: { ...StyleSheet.absoluteFill, transform: [{ rotate: '-90deg' }] },
});
