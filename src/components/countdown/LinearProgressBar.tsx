import { StyleSheet, View, type Animated } from 'react-native';
import { GlidingFill } from './GlidingFill';

interface LinearProgressBarProps {
  /** From 0 to 100. */
  progress: number;
  fillColor: string;
  trackColor: string;
  pulseOpacity: Animated.Value;
}

const RADIUS = 2;

export function LinearProgressBar({ progress, fillColor, trackColor, pulseOpacity }: LinearProgressBarProps) {
  return (
    <View style={[styles.bar, { backgroundColor: trackColor }]}>
      <GlidingFill progress={progress} color={fillColor} borderRadius={RADIUS} opacity={pulseOpacity} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', maxWidth: 280, height: 4, borderRadius: RADIUS, alignSelf: 'center', overflow: 'hidden' },
});
