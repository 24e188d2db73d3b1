import { StyleSheet, View, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import { spacing } from '@/theme/spacing';
import { Skeleton } from './Skeleton';

interface PieceProps {
  style?: StyleProp<ViewStyle>;
}

interface WidePieceProps extends PieceProps {
  width?: DimensionValue;
}

const { radius } = spacing;

export function SkeletonText({ width = '70%', style }: WidePieceProps) {
  return <Skeleton width={width} height={12} borderRadius={radius.xs} style={style} />;
}

export function SkeletonTitle({ width = '85%', style }: WidePieceProps) {
  return <Skeleton width={width} height={20} borderRadius={radius.sm} style={style} />;
}

export function SkeletonCircle({ size = 48, style }: PieceProps & { size?: number }) {
  return <Skeleton width={size} height={size} borderRadius={radius.round} style={style} />;
}

export function SkeletonCard({ height = 120, style }: PieceProps & { height?: number }) {
  return (
    <View style={[styles.card, style]}>
      <Skeleton height={height} borderRadius={radius.md} />
    </View>
  );
}

export function SkeletonButton({ width = '100%', style }: WidePieceProps) {
  return <Skeleton width={width} height={44} borderRadius={radius.lg} style={style} />;
}

export function SkeletonRow({ style }: PieceProps) {
  return (
    <View style={[styles.row, style]}>
      <SkeletonCircle size={40} style={styles.circle} />
      <View style={styles.texts}>
        <SkeletonTitle style={styles.title} />
        <SkeletonText />
      </View>
    </View>
  );
}

export function SkeletonBox({ width = '100%', height = 60, style }: WidePieceProps & { height?: number }) {
  return <Skeleton width={width} height={height} borderRadius={radius.md} style={style} />;
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.md, padding: spacing.md, marginBottom: spacing.lg },
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: spacing.lg },
  circle: { marginEnd: spacing.md },
  texts: { flex: 1 },
  title: { marginBottom: spacing.sm },
});
