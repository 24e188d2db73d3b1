import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { resolve, system } from '@/theme/tokens';
import type { HeadingAccuracy } from '@/utils/qiblaCalculations';

interface AccuracyRingProps {
  accuracy: HeadingAccuracy;
  /** Of the compass that it surrounds. */
  size: number;
}

interface Arc {
  fill: number;
  opacity: number;
}

const GAP = 6;
const STROKE = 2.5;

const grades = {
  high: { arc: { fill: 1, opacity: 0.8 }, color: system.systemGreen },
  medium: { arc: { fill: 0.6, opacity: 0.6 }, color: system.systemOrange },
  low: { arc: { fill: 0.25, opacity: 0.4 }, color: system.systemRed },
};

/** Draws the ring anew at each step to a new grade: grades change too seldom for that to matter. */
function useSpringingArc(target: Arc): Arc {
  const reducedMotion = useReducedMotion();
  const [arc, setArc] = useState(grades.high.arc);
  const drawn = useRef(arc);
  useEffect(() => {
    const from = drawn.current;
    const draw = (way: number) => {
      drawn.current = { fill: from.fill + way * (target.fill - from.fill), opacity: from.opacity + way * (target.opacity - from.opacity) };
      setArc(drawn.current);
    };
    const way = new Animated.Value(0);
    way.addListener(({ value }) => draw(value));
    if (reducedMotion) way.setValue(1);
    else Animated.spring(way, { toValue: 1, damping: 20, stiffness: 150, useNativeDriver: false }).start();
    return () => way.stopAnimation();
  }, [target, reducedMotion]);
  return arc;
}

/** How much the compass can be relied on: the fuller and greener, the better. */
export function AccuracyRing({ accuracy: { degrees }, size }: AccuracyRingProps) {
  const { colorScheme } = useThemeMode();
  const grade = grades[degrees <= 10 ? 'high' : degrees <= 25 ? 'medium' : 'low'];
  const { fill, opacity } = useSpringingArc(grade.arc);
  const radius = size / 2 + GAP + STROKE / 2;
  const side = 2 * radius + STROKE;
  const length = 2 * Math.PI * radius;
  const ring = { cx: side / 2, cy: side / 2, r: radius, fill: 'none', stroke: resolve(grade.color, colorScheme), strokeWidth: STROKE };
  return (
    <View aria-hidden style={[styles.ring, { top: (size - side) / 2, left: (size - side) / 2 }]}>
      <Svg width={side} height={side}>
        <Circle {...ring} opacity={0.12} />
        <Circle
          {...ring}
          opacity={opacity}
          strokeLinecap="round"
          strokeDasharray={[length]}
          strokeDashoffset={length * (1 - fill)}
          transform={`rotate(-90 ${side / 2} ${side / 2})`}
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ ring: { position: 'absolute', pointerEvents: 'none' } });
