import type { ReactNode } from 'react';
import { type Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { RingArc } from '@/platform/RingArc';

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
          <RingArc fraction={fraction} center={size / 2} radius={radius} stroke={stroke} color={color} />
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
