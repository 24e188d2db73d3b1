import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { isLayoutRTL } from '@/platform/direction';
import { nativeDriver } from '@/platform/nativeDriver';
import { clamp } from '@/utils/clamp';

interface AnimatedProgressBarProps {
  percent: number;
  /** What a screen reader calls it; without one it is passed over. */
  label?: string;
  height?: number;
  fillColor: string;
  trackColor: string;
}

/** Fills from the start edge, at first from nothing. */
export function AnimatedProgressBar({ percent, label, height = 4, fillColor, trackColor }: AnimatedProgressBarProps) {
  const reduced = useReducedMotion();
  const [scaleX] = useState(() => new Animated.Value(0));
  const fraction = clamp(percent / 100, 0, 1);
  useEffect(() => {
    if (reduced) {
      scaleX.setValue(fraction);
      return;
    }
    const filling = Animated.timing(scaleX, { toValue: fraction, duration: 600, useNativeDriver: nativeDriver });
    filling.start();
    return () => filling.stop();
  }, [fraction, reduced, scaleX]);
  return (
    <View
      role="progressbar"
      aria-hidden={!label}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      style={[styles.track, { height, borderRadius: height / 2, backgroundColor: trackColor }]}
    >
      <Animated.View
        style={[styles.fill, { backgroundColor: fillColor, transformOrigin: isLayoutRTL() ? 'right' : 'left', transform: [{ scaleX }] }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { overflow: 'hidden' },
  fill: { flex: 1 },
});
