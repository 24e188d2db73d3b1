// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { CheckIcon } from '@/components/icons/Icons';
import type { FastingDay } from '@/services/orucumRecord';
import { useTranslation } from '@/i18n';
import { hapticMedium } from '@/utils/haptics';
import { CompleteButton, countCompleted, DarkCard, FastingBar, type FastingGridProps, palette, PressedCell } from './darkCard';

const looks: Record<FastingDay['status'], { mark: string; color: string; backgroundColor: string; borderColor: string }> = {
  completed: {
    mark: '✓',
    color: palette.green,
    backgroundColor: 'rgba(16, 185, 129, 0.2)',
    borderColor: 'rgba(16, 185, 129, 0.4)',
  },
  today: {
    mark: '●',
    color: palette.yellow,
    backgroundColor: 'rgba(232, 232, 85, 0.15)',
    borderColor: 'rgba(232, 232, 85, 0.5)',
  },
  missed: { mark: '✗', color: palette.red, backgroundColor: 'rgba(239, 68, 68, 0.1)', borderColor: 'rgba(239, 68, 68, 0.3)' },
  upcoming: {
    mark: '○',
    color: 'rgba(255, 255, 255, 0.3)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
    borderColor: 'rgba(255, 255, 255, 0.1)',
  },
};

const LEGEND = [
  ['completed', 'fasting.observed'],
  ['today', 'fasting.today'],
  ['upcoming', 'fasting.remaining'],
  ['missed', 'fasting.makeup'],
] as const;

const ROW = 15;

/** The month's fasts in two rows, with a legend. */
export function FastingTrackerWidget({ days, totalDays = 30, onDayComplete, onDayPress }: FastingGridProps) {
  const { t } = useTranslation();
  const { completed, percent } = countCompleted(days, totalDays);
  const today = days.find(({ status }) => status === 'today');
  return (
    <DarkCard fadeMs={500}>
      <View style={styles.row}>
        <Text style={styles.title}>🌙 {t('fasting.trackingTitle')}</Text>
        <Text style={styles.note}>{t('fasting.dayCount', { completed, total: totalDays })}</Text>
      </View>
      <View style={styles.row}>
        <FastingBar percent={percent} glideMs={1000} />
        <Text style={styles.note}>{t('number.percent', { value: Math.round(percent) })}</Text>
      </View>
      {[days.slice(0, ROW), days.slice(ROW, 2 * ROW)].map((row, index) => (
        <View key={index} style={styles.days}>
          {row.map(({ day, status }) => {
            const { mark, color, ...surface } = looks[status] ?? looks.upcoming;
            return (
              <View key={day} style={styles.place}>
                <PressedCell label={String(day)} scale={0.9} pressMs={100} onPress={() => onDayPress?.(day)}>
                  <View style={[styles.cell, surface]}>
                    <Text style={[styles.day, { color }]}>{t.digits(day)}</Text>
                    <Text style={[styles.mark, { color }]}>{mark}</Text>
                  </View>
                </PressedCell>
              </View>
            );
          })}
        </View>
      ))}
      <CompleteButton
        text={t('fasting.completeToday')}
        icon={<CheckIcon size={18} color={palette.green} />}
        onPress={() => {
          hapticMedium();
          if (today) onDayComplete(today.day);
        }}
      />
      <View style={styles.legend}>
        {LEGEND.map(([status, key]) => (
          <Text key={status} style={styles.note}>
            <Text style={{ color: looks[status].color }}>{looks[status].mark}</Text> {t(key)}
          </Text>
        ))}
      </View>
    </DarkCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', letterSpacing: 0.5, color: palette.text },
  note: { fontSize: 12, lineHeight: 16, color: palette.muted },
  days: { flexDirection: 'row', gap: 2 },
  place: { flex: 1 },
  cell: { alignItems: 'center', paddingVertical: 4, borderRadius: 6, borderWidth: 1 },
  day: { fontSize: 9, lineHeight: 12, fontWeight: '600' },
  mark: { fontSize: 8, lineHeight: 10 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 14, rowGap: 4 },
});
