import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { isLayoutRTL } from '@/platform/direction';
import { LimitedText } from '@/platform/LimitedText';
import type { PrayerTimesMap } from '@/services/prayerTimes';
import { spacing } from '@/theme/spacing';
import { resolveAll } from '@/theme/tokens';
import { PRAYER_KEYS, type PrayerKey } from '@/utils/prayerNames';
import { usePageScale } from '../hooks/usePageScale';

// The page is dark whatever the theme.
const { tintPrimary, tintPrimarySubtle } = resolveAll('dark');

const FIRST_ROW_MS = 400;
const NEXT_ROW_MS = 80;
const ROW_FADE_MS = 200;

interface TimesPreviewProps {
  city: string | undefined;
  times: PrayerTimesMap;
  nextPrayer?: PrayerKey;
  /** Milliseconds since the preview began to appear; its rows come one after another. */
  clock: SharedValue<number>;
}

/** The day's times in the place that was found. */
export function TimesPreview({ city, times, nextPrayer, clock }: TimesPreviewProps) {
  const scaled = usePageScale();
  return (
    <View style={{ gap: scaled(spacing.md) }}>
      {city ? (
        <LimitedText numberOfLines={2} maxFontSizeMultiplier={1.3} style={[styles.city, { fontSize: scaled(28) }]}>
          {city}
        </LimitedText>
      ) : null}
      <View style={styles.card}>
        {PRAYER_KEYS.map((key, index) => (
          <Row key={key} prayer={key} index={index} time={times[key]} isNext={key === nextPrayer} clock={clock} />
        ))}
      </View>
    </View>
  );
}

interface RowProps {
  prayer: PrayerKey;
  index: number;
  time: string;
  isNext: boolean;
  clock: SharedValue<number>;
}

function Row({ prayer, index, time, isNext, clock }: RowProps) {
  const { t } = useTranslation();
  const scaled = usePageScale();
  const start = FIRST_ROW_MS + index * NEXT_ROW_MS;
  const hidden = isLayoutRTL() ? 8 : -8;
  const appearing = useAnimatedStyle(() => {
    const left = 1 - Math.min(1, Math.max(0, (clock.get() - start) / ROW_FADE_MS));
    return { opacity: 1 - left * left, transform: [{ translateX: hidden * left * left }] };
  });
  const name = t(`prayers.${prayer}`);
  return (
    <Animated.View
      accessible
      aria-label={`${name} ${t.digits(time)}`}
      style={[
        styles.row,
        { paddingVertical: scaled(spacing.md) },
        index > 0 && styles.separated,
        isNext && styles.next,
        appearing,
      ]}
    >
      {isNext ? <View style={styles.bar} /> : null}
      <LimitedText maxFontSizeMultiplier={1.3} style={[styles.name, isNext && styles.nextText]}>
        {name}
      </LimitedText>
      <LimitedText maxFontSizeMultiplier={1.3} style={[styles.time, isNext && styles.nextText]}>
        {t.digits(time)}
      </LimitedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  city: {
    fontWeight: '300',
    textAlign: 'center',
    color: 'rgba(255, 255, 255, 0.92)',
    // The city's name stands before the picture's lit windows.
    textShadowColor: '#0A1628',
    textShadowRadius: 12,
  },
  card: {
    overflow: 'hidden',
    borderRadius: spacing.radius.lg,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(10, 22, 40, 0.6)',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
    paddingHorizontal: spacing.base,
  },
  separated: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: 'rgba(255, 255, 255, 0.12)' },
  next: { backgroundColor: tintPrimarySubtle },
  bar: { position: 'absolute', start: 0, top: 0, bottom: 0, width: 3, backgroundColor: tintPrimary },
  name: { flexShrink: 1, fontSize: 16, color: 'rgba(255, 255, 255, 0.9)' },
  time: { fontSize: 16, fontVariant: ['tabular-nums'], color: 'rgba(255, 255, 255, 0.65)' },
  nextText: { fontWeight: '600', color: tintPrimary },
});
