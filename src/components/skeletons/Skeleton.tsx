import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { BreathingView } from '@/platform/BreathingView';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';

interface SkeletonProps {
  width?: DimensionValue;
  height?: number;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

const LOOKS = { dark: colors.skeleton, light: { base: 'rgba(0, 0, 0, 0.05)', highlight: 'rgba(0, 0, 0, 0.12)' } };

/** A softly breathing block in place of something that still loads. */
export function Skeleton({ width = '100%', height = 20, borderRadius = spacing.radius.sm, style }: SkeletonProps) {
  const { base, highlight } = LOOKS[useThemeMode().colorScheme];
  return (
    <BreathingView faintest={0.3} fullest={0.7} legMs={1500} style={[styles.block, { width, height, borderRadius }, style]}>
      <LinearGradient colors={[base, highlight, base]} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={StyleSheet.absoluteFill} />
    </BreathingView>
  );
}

const styles = StyleSheet.create({
  block: { overflow: 'hidden' },
});
