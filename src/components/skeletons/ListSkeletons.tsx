import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';
import { backgrounds, resolve, separatorsFills } from '@/theme/tokens';
import { Skeleton } from './Skeleton';
import { SkeletonCircle, SkeletonText, SkeletonTitle } from './SkeletonPrimitives';

interface ListSkeletonProps {
  /** How many cards. */
  count?: number;
}

export function SurahListSkeleton({ count = 5 }: ListSkeletonProps) {
  return (
    <Cards count={count} style={[styles.row, styles.centred]}>
      <SkeletonCircle size={36} style={styles.before} />
      <View style={styles.column}>
        <SkeletonTitle width="60%" style={styles.gap} />
        <View style={styles.ends}>
          <SkeletonText width="40%" />
          <SkeletonText width="35%" />
        </View>
      </View>
      <Skeleton width={20} height={20} borderRadius={spacing.radius.xs} style={styles.after} />
    </Cards>
  );
}

export function DuaListSkeleton({ count = 4 }: ListSkeletonProps) {
  return (
    <Cards count={count}>
      <SkeletonTitle style={styles.wideGap} />
      <Skeleton height={50} style={styles.wideGap} />
      <SkeletonText style={styles.gap} />
      <SkeletonText width="90%" />
    </Cards>
  );
}

export function MosqueListSkeleton({ count = 6 }: ListSkeletonProps) {
  return (
    <Cards count={count} style={styles.row}>
      <SkeletonCircle size={44} style={[styles.before, styles.lower]} />
      <View style={styles.column}>
        <SkeletonTitle width="70%" style={styles.gap} />
        <SkeletonText style={styles.gap} />
        <View style={styles.ends}>
          <SkeletonText width="45%" />
          <SkeletonText width="40%" />
        </View>
      </View>
    </Cards>
  );
}

export function HadithListSkeleton({ count = 3 }: ListSkeletonProps) {
  return (
    <Cards count={count} style={styles.tall}>
      <SkeletonText width="50%" style={styles.wideGap} />
      <Skeleton height={60} style={styles.wideGap} />
      <SkeletonText style={styles.gap} />
      <SkeletonText style={styles.wideGap} />
      <SkeletonText width="85%" />
    </Cards>
  );
}

export function GenericListSkeleton({ count = 5 }: ListSkeletonProps) {
  return (
    <Cards count={count}>
      <SkeletonTitle style={styles.gap} />
      <SkeletonText />
    </Cards>
  );
}

/** The same card `count` times. */
function Cards({ count, style, children }: { count: number; style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const look = LOOKS[useThemeMode().colorScheme];
  return (
    <View style={styles.list}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.card, look, style]}>
          {children}
        </View>
      ))}
    </View>
  );
}

const LOOKS = {
  dark: { backgroundColor: colors.glass.background, borderColor: colors.glass.border },
  light: {
    backgroundColor: resolve(backgrounds.backgroundGroupedSecondary, 'light'),
    borderColor: resolve(separatorsFills.separator, 'light'),
  },
};

const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.base },
  card: {
    paddingVertical: spacing.base,
    paddingHorizontal: spacing.md,
    marginBottom: spacing.md,
    borderRadius: spacing.radius.lg,
    borderWidth: 1,
  },
  tall: { paddingVertical: spacing.lg },
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  centred: { alignItems: 'center' },
  column: { flex: 1 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  before: { marginEnd: spacing.md },
  after: { marginStart: spacing.md },
  lower: { marginTop: spacing.xs },
  gap: { marginBottom: spacing.sm },
  wideGap: { marginBottom: spacing.md },
});
