import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';

interface SkeletonProps {
  width?: DimensionValue;
  height?: number;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

const { base, highlight } = colors.skeleton;

/** A softly breathing block in place of something that still loads. */
export function Skeleton({ width = '100%', height = 20, borderRadius = spacing.radius.sm, style }: SkeletonProps) {
  const [pulse] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const to = (toValue: number) => Animated.timing(pulse, { toValue, duration: 1500, useNativeDriver: nativeDriver });
    const loop = Animated.loop(Animated.sequence([to(1), to(0)]));
    loop.start();
    return () => loop.stop();
  }, [pulse]);

  const opacity = pulse.interpolate({ inputRange: [0, 1], outputRange: [0.3, 0.7] });
  return (
    <Animated.View style={[styles.block, { width, height, borderRadius, opacity }, style]}>
      <LinearGradient colors={[base, highlight, base]} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  block: { overflow: 'hidden' },
});
