import { createContext, memo, use, useEffect, useEffectEvent, useRef, useState, type ComponentType } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { formatCountdownWords } from '@/components/calendar/formatCountdownWords';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useLater } from '@/hooks/useLater';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { useTranslation } from '@/i18n';
import { nativeDriver } from '@/platform/nativeDriver';
import { Pager } from '@/platform/Pager';
import { useScreenSize } from '@/platform/screenSize';
import { storage } from '@/platform/storage';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { useStoredText } from '@/storage/useStoredText';
import { spacing } from '@/theme/spacing';
import { hapticLight, hapticMedium, hapticSelection, hapticSuccess } from '@/utils/haptics';
import { CurvedArcCountdown } from './CurvedArcCountdown';
import { LinearCountdown } from './LinearCountdown';
import { LiquidGlassCard } from './LiquidGlassCard';
import { PageIndicator } from './PageIndicator';
import { TickingSeconds } from './tickingSeconds';
import type { CountdownPageProps } from './types';
import { computeUrgencyLevel } from './useUrgencyState';

interface CountdownPagerProps extends CountdownPageProps {
  /** Has no effect. */
  allPrayerTimes?: unknown;
  /** The page to begin with where none was chosen before. */
  initialVariant?: number;
  onVariantChange?: (variant: number) => void;
}

/** The dots lie on the sky itself, like the header: the tints of the cards are lost against a sunset. */
const ON_THE_SKY = '#FFFFFF';
const PAGES: ComponentType<CountdownPageProps>[] = [LinearCountdown, CurvedArcCountdown];

/** What the page in view shows, but for the seconds of `TickingSeconds`. In a context, new values don't draw the card anew. */
const Values = createContext<CountdownPageProps | null>(null);
/** The same for the page that is out of view, where new values come less often. */
const RoughValues = createContext<CountdownPageProps | null>(null);

/** `values`, but new ones only when something besides the seconds has changed, or `step` seconds have passed. */
function useEvery(step: number, values: CountdownPageProps): CountdownPageProps {
  const [kept, setKept] = useState(values);
  const told = ({ seconds: _, remainingSeconds, ...others }: CountdownPageProps) =>
    [...Object.values(others), computeUrgencyLevel(remainingSeconds, others.totalSeconds), Math.floor(remainingSeconds / step)].join();
  if (told(kept) === told(values)) return kept;
  setKept(values);
  return values;
}

/** The time left to the next prayer, on two pages; whoever shows it hands over new values each second. */
export const CountdownPager = memo(function CountdownPager({
  allPrayerTimes: _,
  initialVariant = 0,
  onVariantChange,
  ...values
}: CountdownPagerProps) {
  const [variant, setVariant] = useStoredVariant(initialVariant, onVariantChange);
  const motion = useCardMotion(variant !== undefined, values.seconds, values.remainingSeconds);
  const { t } = useTranslation();
  // A bar moves by less than a point within ten seconds.
  const steady = useEvery(10, values);
  const rough = useEvery(60, values);
  if (variant === undefined) return null;
  const { nextPrayer, nextPrayerTime, hours, minutes } = values;
  const timeLeft = `${t('countdown.timeRemaining')} ${formatCountdownWords(60 * hours + minutes, t)}`;
  return (
    <TickingSeconds value={values.seconds}>
      <Values value={steady}>
        <RoughValues value={rough}>
          <Card
            variant={variant}
            onVariantChange={setVariant}
            motion={motion}
            spokenValue={`${nextPrayer} ${nextPrayerTime}, ${timeLeft}`}
          />
        </RoughValues>
      </Values>
    </TickingSeconds>
  );
});

interface CardProps {
  variant: number;
  onVariantChange: (variant: number) => void;
  motion: ReturnType<typeof useCardMotion>;
  /** Without seconds: a value that changes with each would never let a screen reader finish. */
  spokenValue: string;
}

function Card({ variant, onVariantChange, motion, spokenValue }: CardProps) {
  const { t } = useTranslation();
  const { isLight } = useThemeMode();
  const width = useScreenSize().width - 2 * spacing.screenPadding;
  const [areMoving, setMoving] = useState(false);
  const still = useLater();
  return (
    <Animated.View style={[styles.card, motion]}>
      <View style={styles.pages}>
        <Pager
          width={width}
          page={variant}
          onRest={onVariantChange}
          onMove={() => {
            setMoving(true);
            still.plan(STILL_MS, () => setMoving(false));
          }}
          accessible
          accessibilityRole="adjustable"
          accessibilityLabel={t('countdownAccessibility.countdownCards')}
          accessibilityHint={t('countdownAccessibility.swipeHint')}
          aria-valuetext={spokenValue}
        >
          {PAGES.map((Page, index) => (
            <LiquidGlassCard key={index} isLight={isLight}>
              <Live page={Page} isInView={areMoving || index === variant} />
            </LiquidGlassCard>
          ))}
        </Pager>
      </View>
      <PageIndicator
        count={PAGES.length}
        activeIndex={variant}
        activeColor={ON_THE_SKY}
        inactiveColor={ON_THE_SKY}
      />
    </Animated.View>
  );
}

/** By then moved pages have come to rest. */
const STILL_MS = 3000;

function Live({ page: Page, isInView }: { page: ComponentType<CountdownPageProps>; isInView: boolean }) {
  const values = use(isInView ? Values : RoughValues);
  return values && <Page {...values} isTicking={isInView} />;
}

const readVariant = (stored: string) => {
  const index = parseInt(stored, 10);
  return index in PAGES ? index : 0;
};

/** The page chosen last, over restarts; undefined until it has been read. */
function useStoredVariant(initial: number, onChange?: (variant: number) => void) {
  const stored = useStoredText(FIRST_RECORDS.countdownPage);
  const [chosen, setChosen] = useState<number>();
  const variant = chosen ?? (typeof stored === 'string' ? readVariant(stored) : stored === null ? initial : undefined);

  const report = useEffectEvent((page: number) => onChange?.(page));
  useEffect(() => {
    if (typeof stored === 'string') report(readVariant(stored));
  }, [stored]);

  const choose = (index: number) => {
    setChosen(index);
    hapticSelection();
    storage.setItem(FIRST_RECORDS.countdownPage, String(index)).catch(() => undefined);
    onChange?.(index);
  };
  return [variant, choose] as const;
}

/** The card rises into view once it is ready, and beats with each of the last ten seconds. */
function useCardMotion(isReady: boolean, seconds: number, remainingSeconds: number) {
  const reducedMotion = useReducedMotion();
  const [{ opacity, offset, scale, beat, style }] = useState(createCardMotion);

  useEffect(() => {
    if (!isReady) return;
    if (reducedMotion) {
      opacity.setValue(1);
      offset.setValue(0);
      scale.setValue(1);
      return;
    }
    const entrance = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: ENTRANCE_MS, useNativeDriver: nativeDriver }),
      Animated.timing(offset, { toValue: 0, duration: ENTRANCE_MS, useNativeDriver: nativeDriver }),
      Animated.spring(scale, { toValue: 1, damping: 15, stiffness: 120, useNativeDriver: nativeDriver }),
    ]);
    entrance.start();
    return () => entrance.stop();
  }, [isReady, reducedMotion, opacity, offset, scale]);

  const lastSeconds = useRef(seconds);
  useEffect(() => {
    if (reducedMotion || seconds === lastSeconds.current) return;
    lastSeconds.current = seconds;
    const last = LAST_SECONDS.find(({ until }) => remainingSeconds <= until);
    if (!last) return;
    last.haptic();
    const to = (toValue: number) =>
      Animated.timing(beat, { toValue, duration: last.duration, useNativeDriver: nativeDriver });
    Animated.sequence([to(last.peak), to(1)]).start();
  }, [seconds, remainingSeconds, reducedMotion, beat]);

  return style;
}

const ENTRANCE_MS = 600;
/** The first row that the seconds left fit in counts; the beat takes its duration each way. */
const LAST_SECONDS = [
  { until: 0, haptic: hapticSuccess, peak: 1.04, duration: 250 },
  { until: 3, haptic: hapticMedium, peak: 1.025, duration: 200 },
  { until: 10, haptic: hapticLight, peak: 1.015, duration: 150 },
];

function createCardMotion() {
  const opacity = new Animated.Value(0);
  const offset = new Animated.Value(12);
  const scale = new Animated.Value(0.98);
  const beat = new Animated.Value(1);
  const style = { opacity, transform: [{ translateY: offset }, { scale: Animated.multiply(scale, beat) }] };
  return { opacity, offset, scale, beat, style };
}

const styles = StyleSheet.create({
  card: { marginHorizontal: spacing.screenPadding, marginBottom: spacing.md },
  // Round at all four corners also while the pages move through it.
  pages: { borderRadius: 22, overflow: 'hidden' },
});
