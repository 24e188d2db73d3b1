import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { breathing } from '@/components/common/breathing';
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
  return (
    <Animated.View style={[styles.block, { width, height, borderRadius }, BREATH, style]}>
      <LinearGradient colors={[base, highlight, base]} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const BREATH = breathing(0.3, 0.7, 1500);

const styles = StyleSheet.create({
  block: { overflow: 'hidden' },
});
