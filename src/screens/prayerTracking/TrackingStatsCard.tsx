import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ProgressRing } from '@/components/common/ProgressRing';
import { CheckIcon, FireIcon } from '@/components/icons/Icons';
import { usePrayerTracking } from '@/contexts/PrayerTrackingContext';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import type { ResolvedColors } from '@/theme/tokens';
import { Section } from './Section';

export function TrackingStatsCard({ colors: c }: { colors: ResolvedColors }) {
  const { t } = useTranslation();
  const { streak, weeklyProgress, stats } = usePrayerTracking();
  const total = stats.totalPrayersCompleted;
  const shade = (value: number, color: string) => (value > 0 ? color : c.labelSecondary);
  return (
    <Section index={2} title={t('prayerTracking.statistics')} colors={c}>
      <View style={styles.row}>
        <Metric
          icon={<FireIcon size={22} color={shade(streak, c.tintSecondary)} />}
          value={String(streak)}
          caption={streak > 0 ? t('prayerTracking.dayStreak', { count: streak }) : t('prayerTracking.startToday')}
          colors={c}
        />
        <Metric
          icon={<ProgressRing size={20} stroke={3} fraction={1} color={shade(weeklyProgress, c.tintPrimary)} trackColor="transparent" />}
          value={stats.weeklyTotalCount > 0 ? t('number.percent', { value: weeklyProgress }) : '—'}
          caption={t('prayerTracking.thisWeekLabel')}
          colors={c}
        />
        <Metric
          icon={<CheckIcon size={22} color={shade(total, c.systemGreenAccessible)} />}
          value={String(total)}
          caption={t('prayerTracking.prayersIn14Days', { count: total })}
          colors={c}
        />
      </View>
    </Section>
  );
}

function Metric({ icon, value, caption, colors }: { icon: ReactNode; value: string; caption: string; colors: ResolvedColors }) {
  const { t } = useTranslation();
  return (
    <View accessible aria-label={`${t.digits(value)} ${caption}`} style={styles.metric}>
      <View style={styles.icon}>{icon}</View>
      <LimitedText maxFontSizeMultiplier={1.3} style={[styles.value, { color: colors.label }]}>
        {t.digits(value)}
      </LimitedText>
      <Text style={[styles.caption, { color: colors.labelSecondary }]}>{caption}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  metric: { flex: 1, alignItems: 'center', gap: 4 },
  icon: { height: 24, justifyContent: 'center' },
  value: { fontSize: 22, fontWeight: '700', fontVariant: ['tabular-nums'] },
  caption: { fontSize: 12, textAlign: 'center' },
});
