// No screen leads here: see "On no screen" in docs/lookup.md.
import { type ReactNode, useEffect, useId, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { BellIcon } from '@/components/icons/Icons';
import { useBreath } from '@/hooks/useBreath';
import { useEverySecond } from '@/hooks/useEverySecond';
import { chosen } from '@/platform/chosen';
import { DarkCard, palette } from './darkCard';
import { countdownToMeal } from './mealCountdown';

interface IftarCountdownWidgetProps {
  /** HH:MM, as `iftarTime`. */
  sahurTime: string;
  iftarTime: string;
  timezone?: string;
  /** Minutes before the meal. */
  sahurAlarmOffset?: number;
  iftarAlarmOffset?: number;
  onSahurAlarmToggle?: () => void;
  onIftarAlarmToggle?: () => void;
}

const SIZE = 160;
const RADIUS = 75;
const LENGTH = 2 * Math.PI * RADIUS;
const Arc = Animated.createAnimatedComponent(Circle);

/** A ring that fills with the day's fast, around the time left until the next meal. */
export function IftarCountdownWidget({
  sahurTime,
  iftarTime,
  timezone,
  sahurAlarmOffset = 30,
  iftarAlarmOffset = 15,
  onSahurAlarmToggle,
  onIftarAlarmToggle,
}: IftarCountdownWidgetProps) {
  const second = useEverySecond(() => Math.floor(Date.now() / 1000));
  const { isToIftar, formatted, progress } = countdownToMeal(new Date(second * 1000), sahurTime, iftarTime, timezone);
  return (
    <DarkCard fadeMs={500} delayMs={0}>
      <Text style={styles.badge}>🌙 ORUCUM AKTİF</Text>
      <Ring progress={progress}>
        <Text style={styles.label}>{isToIftar ? "İFTAR'A KALAN" : "SAHUR'A KALAN"}</Text>
        <Text style={styles.countdown}>{formatted}</Text>
      </Ring>
      <View style={styles.meals}>
        <Meal
          name="SAHUR"
          time={sahurTime}
          color={palette.violet}
          tint="rgba(139, 92, 246, 0.2)"
          offset={sahurAlarmOffset}
          onToggle={onSahurAlarmToggle}
        />
        <Meal
          name="İFTAR"
          time={iftarTime}
          color={palette.yellow}
          tint="rgba(232, 232, 85, 0.2)"
          offset={iftarAlarmOffset}
          onToggle={onIftarAlarmToggle}
        />
      </View>
    </DarkCard>
  );
}

function Ring({ progress, children }: { progress: number; children: ReactNode }) {
  const id = useId();
  const [shown] = useState(() => new Animated.Value(0));
  const breath = useBreath(1, 1.02, 1500);
  useEffect(() => {
    const glide = Animated.timing(shown, {
      toValue: progress,
      duration: 1000,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    });
    glide.start();
    return () => glide.stop();
  }, [shown, progress]);

  const circle = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: 10, fill: 'none' } as const;
  return (
    <Animated.View style={[styles.ring, { transform: [{ scale: breath }] }]}>
      <Svg width={SIZE} height={SIZE} viewBox={`-5 -5 ${SIZE + 10} ${SIZE + 10}`} style={styles.drawing}>
        <Defs>
          <LinearGradient id={`${id}iftarGradient`} x1="0%" y1="0%" x2="100%" y2="100%">
            <Stop offset="0%" stopColor="#8B5CF6" />
            <Stop offset="50%" stopColor="#009688" />
            <Stop offset="100%" stopColor="#E8E855" />
          </LinearGradient>
        </Defs>
        <Circle {...circle} stroke="rgba(255, 255, 255, 0.08)" />
        {progress > 0 && (
          <Arc
            {...circle}
            stroke={`url(#${id}iftarGradient)`}
            strokeLinecap="round"
            strokeDasharray={[LENGTH]}
            strokeDashoffset={shown.interpolate({ inputRange: [0, 1], outputRange: [LENGTH, 0] })}
          />
        )}
      </Svg>
      {children}
    </Animated.View>
  );
}

interface MealProps {
  name: string;
  time: string;
  color: string;
  tint: string;
  offset: number;
  onToggle?: () => void;
}

function Meal({ name, time, color, tint, offset, onToggle }: MealProps) {
  const [hasAlarm, setAlarm] = useState(true);
  const badgeColor = hasAlarm ? color : 'rgba(255,255,255,0.3)';
  return (
    <Pressable
      role="button"
      {...chosen(hasAlarm)}
      onPress={() => {
        setAlarm(!hasAlarm);
        onToggle?.();
      }}
      style={styles.meal}
    >
      <Text style={styles.label}>{name}</Text>
      <Text style={[styles.time, { color }]}>{time}</Text>
      <View style={[styles.alarm, { backgroundColor: hasAlarm ? tint : 'rgba(255, 255, 255, 0.05)' }]}>
        <BellIcon size={10} color={badgeColor} />
        <Text style={[styles.alarmText, { color: badgeColor }]}>-{offset}dk</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  badge: { alignSelf: 'center', fontSize: 12, lineHeight: 16, fontWeight: '700', color: palette.green },
  ring: { alignSelf: 'center', width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  // The arc starts at the top.
  drawing: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  label: { fontSize: 11, lineHeight: 14, fontWeight: '600', letterSpacing: 0.5, color: palette.muted },
  countdown: { fontSize: 24, lineHeight: 30, fontWeight: '600', color: palette.text, fontVariant: ['tabular-nums'] },
  meals: { flexDirection: 'row', gap: 12 },
  meal: { flex: 1, alignItems: 'center', gap: 4, padding: 12, borderRadius: 14, backgroundColor: palette.surface },
  time: { fontSize: 22, lineHeight: 28, fontWeight: '700', fontVariant: ['tabular-nums'] },
  alarm: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 8, paddingVertical: 3, borderRadius: 10 },
  alarmText: { fontSize: 11, lineHeight: 14 },
});
