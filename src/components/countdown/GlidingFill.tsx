import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { MovedView } from '@/platform/MovedView';

interface GlidingFillProps {
  /** From 0 to 100. */
  progress: number;
  color: string;
  borderRadius: number;
  opacity: Animated.Value;
}

const GLIDE_MS = 300;
/** In hundredths of a bar: no eye sees it glide by less. */
const VISIBLE_STEP = 0.3;

/** The part of a bar that has passed; it glides to each new width. */
export function GlidingFill({ progress, color, borderRadius, opacity }: GlidingFillProps) {
  const [shown] = useState(() => new Animated.Value(progress));
  const last = useRef(progress);
  useEffect(() => {
    const step = Math.abs(progress - last.current);
    last.current = progress;
    if (step < VISIBLE_STEP) {
      shown.setValue(progress);
      return;
    }
    const easing = Easing.out(Easing.ease);
    const glide = Animated.timing(shown, { toValue: progress, duration: GLIDE_MS, easing, useNativeDriver: false });
    glide.start();
    return () => glide.stop();
  }, [progress, shown]);

  // Two views: the phone moves `opacity` by itself, but a width only by script, and one view can't have both.
  const width = shown.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'], extrapolate: 'clamp' });
  return (
    <Animated.View style={[styles.passed, { width }]}>
      <MovedView opacity={opacity} style={[styles.colour, { backgroundColor: color, borderRadius }]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  passed: { height: '100%' },
  colour: { height: '100%' },
});
