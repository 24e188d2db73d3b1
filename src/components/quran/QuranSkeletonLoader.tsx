import { Animated, StyleSheet, View } from 'react-native';
import { useBreath } from '@/hooks/useBreath';
import { useTranslation } from '@/i18n';
import type { ResolvedColors } from '@/theme/tokens';

/** Between the pulses of two rows. */
const STEP_MS = 50;

/** Stands where the surahs will be. */
export function QuranSkeletonLoader({ count = 8, colors: c }: { count?: number; colors: ResolvedColors }) {
  const { t } = useTranslation();
  return (
    <View role="progressbar" aria-label={t('common.loading')} style={[styles.group, { backgroundColor: c.backgroundGroupedSecondary }]}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.separator }}>
          <QuranSkeletonRow color={c.fill} delay={index * STEP_MS} />
        </View>
      ))}
    </View>
  );
}

function QuranSkeletonRow({ color, delay }: { color: string; delay: number }) {
  const opacity = useBreath(0.4, 0.9, 750, delay);
  const shade = { backgroundColor: color };
  return (
    <Animated.View style={[styles.row, { opacity }]}>
      <View style={[styles.circle, shade]} />
      <View style={styles.column}>
        <View style={[styles.name, shade]} />
        <View style={[styles.facts, shade]} />
      </View>
      <View style={[styles.arabic, shade]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  group: { marginHorizontal: 16, borderRadius: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 72, paddingHorizontal: 16 },
  circle: { width: 40, height: 40, borderRadius: 20 },
  column: { flex: 1, gap: 8 },
  name: { width: '65%', height: 14, borderRadius: 4 },
  facts: { width: '45%', height: 10, borderRadius: 4 },
  arabic: { width: 60, height: 22, borderRadius: 4 },
});
