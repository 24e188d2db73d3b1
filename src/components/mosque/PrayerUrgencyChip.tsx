import { useEffect, useState } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet, Text, View } from 'react-native';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { useTranslation, withUnit } from '@/i18n';
import { nativeDriver } from '@/platform/nativeDriver';
import { type ColorScheme, resolveAll } from '@/theme/tokens';

interface PrayerUrgencyChipProps {
  prayerName: string;
  remainingMinutes: number;
  walkTimeMinutes: number;
  onPress: () => void;
  /** Swiped away. */
  onDismiss: () => void;
  topInset: number;
  scheme: ColorScheme;
}

export type CatchPrayerLevel = 'safe' | 'warning' | 'critical';

const COMFORTABLE_MINUTES = 5;

function catchPrayerLevel(remainingMinutes: number, walkTimeMinutes: number): CatchPrayerLevel {
  const margin = remainingMinutes - walkTimeMinutes;
  if (margin < 0) return 'critical';
  return margin >= COMFORTABLE_MINUTES ? 'safe' : 'warning';
}

const CLAIMED = 10;
const AWAY = 30;

/** Both callbacks are told how far the finger is from where it touched; the responder itself counts only from where it took over. */
function followUpwards(onMove: (dy: number) => void, onRelease: (dy: number) => void) {
  let before = 0;
  return PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dy }) => {
      before = dy;
      return dy < -CLAIMED;
    },
    onPanResponderMove: (_, { dy }) => onMove(before + dy),
    onPanResponderRelease: (_, { dy }) => onRelease(before + dy),
  });
}

/** Whether the next prayer can still be reached at the nearest mosque. */
export function PrayerUrgencyChip({ prayerName, remainingMinutes, walkTimeMinutes, onPress, onDismiss, topInset, scheme }: PrayerUrgencyChipProps) {
  const { t } = useTranslation();
  const c = resolveAll(scheme);
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: reduced ? 0 : 300, useNativeDriver: nativeDriver }).start();
  }, [opacity, reduced]);

  const release = (dy: number) => {
    if (dy >= -AWAY) {
      Animated.spring(offset, { toValue: 0, useNativeDriver: nativeDriver }).start();
      return;
    }
    Animated.parallel([
      Animated.timing(offset, { toValue: -100, duration: 200, useNativeDriver: nativeDriver }),
      Animated.timing(opacity, { toValue: 0, duration: 200, useNativeDriver: nativeDriver }),
    ]).start(onDismiss);
  };
  const pan = followUpwards((dy) => offset.setValue(Math.min(0, dy)), release);

  const level = catchPrayerLevel(remainingMinutes, walkTimeMinutes);
  const color = { safe: c.systemGreenAccessible, warning: c.systemOrange, critical: c.systemRed }[level];
  const time = withUnit(remainingMinutes, t('common.minuteShort'), t.language);
  return (
    <View style={[styles.place, { top: topInset + 8 }]}>
      <Animated.View {...pan.panHandlers} style={{ opacity, transform: [{ translateY: offset }] }}>
        <Pressable
          role="button"
          aria-label={`${prayerName} ${time} - ${t(`mosque.catchPrayer.${level}`)}`}
          accessibilityHint={t('mosque.catchPrayer.dismiss')}
          onPress={onPress}
          style={[styles.chip, { borderColor: color, backgroundColor: c.backgroundElevated }]}
        >
          <Text style={[styles.name, { color: c.labelSecondary }]}>{prayerName}</Text>
          <Text style={{ color: c.labelSecondary }}>·</Text>
          <Text style={[styles.time, { color }]}>{t.digits(time)}</Text>
        </Pressable>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', start: 72, end: 72, alignItems: 'center', pointerEvents: 'box-none' },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 40, paddingHorizontal: 14, borderRadius: 20, borderWidth: 1.5 },
  name: { fontSize: 13, fontWeight: '600' },
  time: { fontSize: 13, fontWeight: '700', fontVariant: ['tabular-nums'] },
});
