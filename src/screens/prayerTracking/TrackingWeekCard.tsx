import { StyleSheet, Text, View } from 'react-native';
import { CheckIcon } from '@/components/icons/Icons';
import { usePrayerTracking } from '@/contexts/PrayerTrackingContext';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import type { ResolvedColors } from '@/theme/tokens';
import type { WeekDayStatus } from '@/utils/prayerTracking';
import { Section } from './Section';

export function TrackingWeekCard({ colors: c }: { colors: ResolvedColors }) {
  const { t } = useTranslation();
  const { weeklyProgress, weekDays, stats, trackedDay } = usePrayerTracking();
  const { weeklyCompletedCount: done, weeklyTotalCount: total } = stats;
  const hasDue = total > 0;
  const isFull = hasDue && done === total;
  return (
    <Section
      index={1}
      title={t('prayerTracking.thisWeek')}
      aside={
        hasDue && (
          <Text style={[styles.percent, { color: isFull ? c.systemGreenAccessible : c.tintPrimary }]}>
            {t('number.percent', { value: weeklyProgress })}
          </Text>
        )
      }
      colors={c}
    >
      <View style={styles.days}>
        {weekDays.map((day) => (
          <TrackingDayCell key={day.date} day={day} isOver={day.date < trackedDay} colors={c} />
        ))}
      </View>
      {hasDue && (
        <View style={styles.progress}>
          <View style={[styles.track, { backgroundColor: c.fillTertiary }]}>
            <View style={[styles.bar, { width: `${(100 * done) / total}%`, backgroundColor: isFull ? c.systemGreen : c.tintPrimary }]} />
          </View>
          <Text style={[styles.count, { color: isFull ? c.systemGreenAccessible : c.labelSecondary }]}>
            {t.digits(`${done}/${total}`)}
          </Text>
          {isFull && <CheckIcon size={14} color={c.systemGreenAccessible} />}
        </View>
      )}
    </Section>
  );
}

function TrackingDayCell({ day, isOver, colors: c }: { day: WeekDayStatus; isOver: boolean; colors: ResolvedColors }) {
  const { t } = useTranslation();
  const state = day.isCompleted ? 'completed' : !isOver ? 'pending' : day.isLacking ? 'missed' : 'uncounted';
  const isUnderWay = day.isToday && state === 'pending';
  const background = { completed: c.greenSubtle, pending: undefined, uncounted: undefined, missed: c.fillQuaternary }[state];
  return (
    <View accessible aria-label={`${day.day}, ${t(isUnderWay ? 'common.today' : `worshipTracking.${state}`)}`} style={[styles.day, { borderColor: day.isToday ? c.tintSecondary : 'transparent' }]}>
      <LimitedText maxFontSizeMultiplier={1.3} style={[styles.dayName, { color: day.isToday ? c.tintSecondary : c.labelSecondary }]}>
        {day.shortDay}
      </LimitedText>
      <View style={[styles.mark, { backgroundColor: background }]}>
        {state === 'completed' && <CheckIcon size={14} strokeWidth={2.5} color={c.systemGreen} />}
        {state === 'missed' && <View style={[styles.dot, { backgroundColor: c.labelQuaternary }]} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  percent: { fontSize: 16, fontWeight: '600', fontVariant: ['tabular-nums'] },
  days: { flexDirection: 'row', gap: 2 },
  day: { flex: 1, alignItems: 'center', gap: 6, paddingVertical: 6, borderRadius: 12, borderWidth: 2 },
  dayName: { fontSize: 12, fontWeight: '500' },
  mark: { width: 28, height: 28, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 6, height: 6, borderRadius: 3 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden' },
  bar: { height: 6, borderRadius: 3 },
  count: { fontSize: 13, fontWeight: '500', fontVariant: ['tabular-nums'] },
});
