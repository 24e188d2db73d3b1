// No screen leads here: see "On no screen" in docs/lookup.md.
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useBreath } from '@/hooks/useBreath';
import { activeBarAt, barSize, type BarType, getUrgencyLevel, ORIGINAL_BAR_COLORS, ORIGINAL_BAR_SEQUENCE, type SliderUrgencyConfig } from './timeSlider';

interface TimeSliderProgressBarProps {
  /** In per cent. */
  progress: number;
  remainingMinutes: number;
  /** False lets the bars jump to their sizes. */
  animated?: boolean;
}

const createBars = () => ORIGINAL_BAR_SEQUENCE.map(() => ({ height: new Animated.Value(22), opacity: new Animated.Value(0.6) }));

/** The day as a strip of bars, the present one the tallest; it beats when the next prayer is near. */
export function TimeSliderProgressBar({ progress, remainingMinutes, animated = true }: TimeSliderProgressBarProps) {
  const [bars] = useState(createBars);
  const active = activeBarAt(progress);
  const urgency = getUrgencyLevel(remainingMinutes);
  const scale = useBreath(1, 1.08, urgency.pulseEnabled ? urgency.pulseSpeed / 2 : undefined);

  useEffect(() => {
    const moves = bars.flatMap((bar, index) => {
      const { height, opacity } = barSize(index, active);
      return [{ value: bar.height, toValue: height }, { value: bar.opacity, toValue: opacity }];
    });
    if (!animated) {
      moves.forEach(({ value, toValue }) => value.setValue(toValue));
      return;
    }
    // The native driver moves no heights.
    const growth = Animated.parallel(
      moves.map(({ value, toValue }) => Animated.timing(value, { toValue, duration: 300, easing: Easing.out(Easing.cubic), useNativeDriver: false })),
    );
    growth.start();
    return () => growth.stop();
  }, [active, animated, bars]);

  return (
    <View style={styles.box}>
      <Animated.View style={[styles.row, { transform: [{ scale }] }]}>
        {bars.map((bar, index) => (
          <TimeSliderBar key={index} type={ORIGINAL_BAR_SEQUENCE[index]!} {...bar} isActive={index === active} urgency={urgency} />
        ))}
      </Animated.View>
    </View>
  );
}

interface TimeSliderBarProps {
  type: BarType;
  height: Animated.Value;
  opacity: Animated.Value;
  isActive: boolean;
  urgency: SliderUrgencyConfig;
}

function TimeSliderBar({ type, height, opacity, isActive, urgency }: TimeSliderBarProps) {
  return (
    <Animated.View style={[styles.bar, { height, opacity }]}>
      <View style={styles.body}>
        {isActive && urgency.pulseEnabled && <View style={[styles.glow, { backgroundColor: urgency.glowColor }]} />}
        <LinearGradient colors={ORIGINAL_BAR_COLORS[type]} style={styles.gradient} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: { height: 45, marginBottom: 14, paddingHorizontal: 20, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3 },
  bar: { width: 5 },
  body: { flex: 1, borderRadius: 3, overflow: 'hidden' },
  glow: { position: 'absolute', top: -2, bottom: -2, left: -2, right: -2, borderRadius: 5 },
  gradient: { flex: 1 },
});
