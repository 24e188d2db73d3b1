// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import type { FastingDay } from '@/services/orucumRecord';
import { useTranslation } from '@/i18n';
import { hapticLight, hapticSuccess } from '@/utils/haptics';
import { CompleteButton, countCompleted, DarkCard, FastingBar, type FastingGridProps, palette, PressedCell } from './darkCard';

const looks: Record<FastingDay['status'], { backgroundColor: string; color: string }> = {
  completed: { backgroundColor: 'rgba(16, 185, 129, 0.2)', color: palette.green },
  today: { backgroundColor: 'rgba(232, 232, 85, 0.15)', color: palette.yellow },
  missed: { backgroundColor: 'rgba(239, 68, 68, 0.15)', color: palette.red },
  upcoming: { backgroundColor: 'rgba(255, 255, 255, 0.04)', color: 'rgba(255, 255, 255, 0.3)' },
};

/** The month's fasts in one grid, and a button for today's. */
export function OrucTakipWidget({ days, totalDays = 30, onDayComplete, onDayPress }: FastingGridProps) {
  const { t } = useTranslation();
  const { completed, percent } = countCompleted(days, totalDays);
  const today = days.find(({ status }) => status === 'today');
  return (
    <DarkCard fadeMs={400}>
      <View style={styles.header}>
        <Text style={styles.sign}>✓</Text>
        <Text style={styles.title}>{t('fasting.myTracking')}</Text>
        <Text style={styles.count}>
          {completed}
          <Text style={styles.total}>/{totalDays}</Text>
        </Text>
      </View>
      <View style={styles.bar}>
        <FastingBar percent={percent} glideMs={800} />
      </View>
      <View style={styles.grid}>
        {days.map(({ day, status }) => {
          const { color, backgroundColor } = looks[status] ?? looks.upcoming;
          return (
            <View key={day} style={styles.place}>
              <PressedCell
                label={String(day)}
                scale={0.85}
                pressMs={80}
                disabled={status === 'completed' || status === 'missed'}
                onPress={() => {
                  hapticLight();
                  onDayPress?.(day);
                }}
              >
                <View style={[styles.cell, { backgroundColor }, status === 'today' && styles.today]}>
                  <Text style={[styles.day, { color }]}>{day}</Text>
                </View>
              </PressedCell>
            </View>
          );
        })}
      </View>
      {today && (
        <CompleteButton
          text={t('fasting.completeToday')}
          icon={<Text style={styles.sign}>✓</Text>}
          onPress={() => {
            hapticSuccess();
            onDayComplete(today.day);
          }}
        />
      )}
    </DarkCard>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sign: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: palette.green },
  title: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: palette.text },
  count: { fontSize: 24, lineHeight: 30, fontWeight: '700', color: palette.green },
  total: { fontSize: 14, color: palette.muted },
  bar: { flexDirection: 'row' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  place: { width: '9%', minWidth: 28 },
  cell: { aspectRatio: 1, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  today: { borderWidth: 1.5, borderColor: palette.yellow },
  day: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
});
