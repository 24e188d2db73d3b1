import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { GlidingFill } from '@/components/countdown/GlidingFill';
import { TimeLabels } from '@/components/countdown/TimeLabels';
import { isLayoutRTL } from '@/platform/direction';
import { nativeDriver } from '@/platform/nativeDriver';
import { labels, resolve, separatorsFills, system, tint } from '@/theme/tokens';

interface DynamicProgressBarProps {
  /** From 0 to 100. */
  progress: number;
  remainingMinutes: number;
  startLabel: string;
  endLabel: string;
  isLight?: boolean;
}

const URGENT_MINUTES = 5;
const WARNING_MINUTES = 15;
const RADIUS = 3;

/** A bar that takes on colour as its last minutes run. */
export function DynamicProgressBar({
  progress,
  remainingMinutes,
  startLabel,
  endLabel,
  isLight = false,
}: DynamicProgressBarProps) {
  const scheme = isLight ? 'light' : 'dark';
  const isUrgent = remainingMinutes <= URGENT_MINUTES;
  const step = isUrgent ? system.systemRed : remainingMinutes <= WARNING_MINUTES ? system.systemOrange : tint.tintPrimary;
  const color = resolve(step, scheme);
  return (
    <View style={styles.column}>
      <View style={[styles.bar, { backgroundColor: resolve(separatorsFills.fillTertiary, scheme) }]}>
        <GlidingFill progress={progress} color={color} borderRadius={RADIUS} opacity={usePulse(isUrgent)} />
      </View>
      <TimeLabels
        startLabel={startLabel}
        endLabel={endLabel}
        startColor={resolve(labels.labelTertiary, scheme)}
        endColor={color}
      />
    </View>
  );
}

function usePulse(isOn: boolean): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!isOn) return;
    const to = (toValue: number) => Animated.timing(opacity, { toValue, duration: 500, useNativeDriver: nativeDriver });
    const pulse = Animated.loop(Animated.sequence([to(0.7), to(1)]));
    pulse.start();
    return () => {
      pulse.stop();
      opacity.setValue(1);
    };
  }, [isOn, opacity]);
  return opacity;
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 280, alignSelf: 'center', marginBottom: 24 },
  bar: {
    height: 6,
    borderRadius: RADIUS,
    overflow: 'hidden',
    // It grows from the left in every language.
    alignItems: isLayoutRTL() ? 'flex-end' : 'flex-start',
  },
});
