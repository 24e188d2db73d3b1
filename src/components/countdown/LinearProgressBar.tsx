import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

interface LinearProgressBarProps {
  /** From 0 to 100. */
  progress: number;
  fillColor: string;
  trackColor: string;
  pulseOpacity: Animated.Value;
}

const WIDTH = 280;
const GLIDE_MS = 300;
/** In hundredths of the bar: a smaller step than this can't be seen gliding. */
const VISIBLE_STEP = 100 / WIDTH;

export function LinearProgressBar({ progress, fillColor, trackColor, pulseOpacity }: LinearProgressBarProps) {
  const filled = Math.min(progress, 100);
  const [shown] = useState(() => new Animated.Value(filled));
  const last = useRef(filled);
  useEffect(() => {
    const step = Math.abs(filled - last.current);
    last.current = filled;
    if (step < VISIBLE_STEP) {
      shown.setValue(filled);
      return;
    }
    const glide = Animated.timing(shown, {
      toValue: filled,
      duration: GLIDE_MS,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: false,
    });
    glide.start();
    return () => glide.stop();
  }, [filled, shown]);

  const width = shown.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'], extrapolate: 'clamp' });
  return (
    <View style={[styles.bar, { backgroundColor: trackColor }]}>
      <Animated.View style={[styles.passed, { width }]}>
        <Animated.View style={[styles.fill, { backgroundColor: fillColor, opacity: pulseOpacity }]} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', maxWidth: WIDTH, height: 4, borderRadius: 2, alignSelf: 'center', overflow: 'hidden' },
  passed: { height: '100%' },
  fill: { height: '100%', borderRadius: 2 },
});
