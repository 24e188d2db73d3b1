// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { MemoryProgressRing } from './MemoryProgressRing';
import type { MemoryMode, MemorySummary } from './types';

interface MemoryStatsHeaderProps {
  mode: MemoryMode;
  summary: MemorySummary;
  scheme: ColorScheme;
  completedLabel: string;
  inProgressLabel: string;
  overallLabel: string;
}

/** How much has been read in all, and how much is left. */
export function MemoryStatsHeader({ mode, summary, scheme, completedLabel, inProgressLabel, overallLabel }: MemoryStatsHeaderProps) {
  const { t } = useTranslation();
  const c = resolveAll(scheme);
  const { total, percentage } = summary[mode];
  const completed = mode === 'page' ? summary.page.read : summary[mode].completed;
  const rows = [
    { dot: percentage >= 100 ? c.systemGreen : c.tintPrimary, value: `${completed}`, label: completedLabel },
    ...(mode === 'page' ? [] : [{ dot: c.labelTertiary, value: `${total - completed}`, label: inProgressLabel }]),
    { dot: 'transparent', value: `${completed}/${total}`, label: overallLabel },
  ];
  return (
    <View style={[styles.card, { backgroundColor: c.backgroundGroupedSecondary }]}>
      <MemoryProgressRing percentage={percentage} size={72} scheme={scheme} centerText={t('number.percent', { value: percentage })} />
      <View style={styles.rows}>
        {rows.map(({ dot, value, label }) => (
          <View key={label} style={styles.row}>
            <View style={[styles.dot, { backgroundColor: dot }]} />
            <Text style={[styles.value, { color: c.label }]}>{t.digits(value)}</Text>
            <Text numberOfLines={1} style={[styles.label, { color: c.labelSecondary }]}>{label}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 16, marginHorizontal: 16, padding: 16, borderRadius: 16 },
  rows: { flex: 1, gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  value: { minWidth: 32, fontSize: 17, lineHeight: 22, fontWeight: '600', fontVariant: ['tabular-nums'] },
  label: { flex: 1, fontSize: 15, lineHeight: 20 },
});
