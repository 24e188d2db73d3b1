// No screen leads here: see "On no screen" in docs/lookup.md.
import { useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { BellIcon, CheckIcon, ChevronDownIcon } from '@/components/icons/Icons';
import { useOrucum } from '@/contexts/OrucumContext';
import { useBreath } from '@/hooks/useBreath';
import { useEverySecond } from '@/hooks/useEverySecond';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { useTranslation } from '@/i18n';
import { inCapitals } from '@/platform/capitals';
import { animateLayout } from '@/utils/animateLayout';
import { hapticLight, hapticSuccess } from '@/utils/haptics';
import { CompleteButton, palette } from './darkCard';
import { countdownToMeal } from './mealCountdown';

interface MiniOrucumWidgetProps {
  /** HH:MM, as `iftarTime`. */
  sahurTime: string;
  iftarTime: string;
  timezone?: string;
}

const ALL_DAYS = 30;

/** The next meal of a fasting day in one line; a tap opens the rest. Without a fast there is nothing. */
export function MiniOrucumWidget(props: MiniOrucumWidgetProps) {
  return useOrucum().isOrucumActive && <FastingLine {...props} />;
}

export default MiniOrucumWidget;

function FastingLine({ sahurTime, iftarTime, timezone }: MiniOrucumWidgetProps) {
  const { t } = useTranslation();
  const reduced = useReducedMotion();
  const { completedDaysCount, fastingDays, markDayComplete } = useOrucum();
  const today = fastingDays.find(({ status }) => status === 'today');
  const [isOpen, setOpen] = useState(false);
  const breath = useBreath(0, 1, 1500);
  const second = useEverySecond(() => Math.floor(Date.now() / 1000));
  const { isToIftar, formatted } = countdownToMeal(new Date(second * 1000), sahurTime, iftarTime, timezone);
  const color = isToIftar ? palette.yellow : palette.violet;
  const scale = breath.interpolate({ inputRange: [0, 1], outputRange: [1, 1.02] });
  const glow = breath.interpolate({ inputRange: [0, 1], outputRange: [0.2, 0.4] });
  return (
    <Animated.View style={[styles.card, { transform: [{ scale }] }]}>
      <Animated.View style={[styles.border, { borderColor: color, opacity: glow }]} />
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => {
          hapticLight();
          animateLayout(reduced);
          setOpen(!isOpen);
        }}
        style={styles.line}
      >
        <Text style={styles.sign}>{isToIftar ? '🌙' : '✨'}</Text>
        <View style={styles.fill}>
          <Text style={[styles.title, { color }]}>{inCapitals(t(isToIftar ? 'ramadan.iftar' : 'ramadan.sahur'))}</Text>
          <Text style={styles.note}>{t(isToIftar ? 'ramadan.timeToIftar' : 'ramadan.timeToSahur')}</Text>
        </View>
        <Text style={[styles.countdown, { color }]}>{formatted}</Text>
        <View style={styles.progress}>
          <View style={styles.track}>
            <View style={[styles.passed, { width: `${(completedDaysCount / ALL_DAYS) * 100}%`, backgroundColor: color }]} />
          </View>
          <Text style={styles.note}>{t.digits(`${completedDaysCount}/${ALL_DAYS}`)}</Text>
        </View>
        <View style={isOpen && styles.up}>
          <ChevronDownIcon size={14} color={palette.muted} />
        </View>
      </Pressable>
      {isOpen && (
        <>
          <View style={styles.meals}>
            <Meal name={t('ramadan.sahur')} time={sahurTime} color={palette.violet} alarm="-30dk" />
            <Meal name={t('ramadan.iftar')} time={iftarTime} color={palette.yellow} alarm="-15dk" />
          </View>
          {today && (
            <CompleteButton
              text={t('ramadan.completeDay')}
              icon={<CheckIcon size={16} color={palette.green} />}
              onPress={() => {
                hapticSuccess();
                markDayComplete(today.day);
              }}
            />
          )}
        </>
      )}
    </Animated.View>
  );
}

function Meal({ name, time, color, alarm }: { name: string; time: string; color: string; alarm: string }) {
  return (
    <View style={styles.meal}>
      <Text style={styles.note}>{inCapitals(name)}</Text>
      <Text style={[styles.time, { color }]}>{time}</Text>
      <View style={styles.alarm}>
        <BellIcon size={10} color={color} />
        <Text style={[styles.note, { color }]}>{alarm}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, borderRadius: 16, gap: 12, backgroundColor: palette.card },
  border: { ...StyleSheet.absoluteFill, borderWidth: 1, borderRadius: 16, pointerEvents: 'none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sign: { fontSize: 18, lineHeight: 24 },
  fill: { flex: 1 },
  title: { fontSize: 13, lineHeight: 18, fontWeight: '700', textTransform: 'uppercase' },
  note: { fontSize: 11, lineHeight: 14, color: palette.muted },
  countdown: { fontSize: 18, lineHeight: 24, fontWeight: '600', fontVariant: ['tabular-nums'] },
  progress: { width: 48, gap: 3, alignItems: 'center' },
  track: { alignSelf: 'stretch', height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: palette.surface },
  passed: { height: '100%' },
  up: { transform: [{ rotate: '180deg' }] },
  meals: { flexDirection: 'row', gap: 10 },
  meal: { flex: 1, alignItems: 'center', gap: 2, padding: 10, borderRadius: 12, backgroundColor: palette.surface },
  time: { fontSize: 20, lineHeight: 26, fontWeight: '700', fontVariant: ['tabular-nums'] },
  alarm: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
