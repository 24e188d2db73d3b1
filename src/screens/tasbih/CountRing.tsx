import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { ProgressRing } from '@/components/common/ProgressRing';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import { nativeDriver } from '@/platform/nativeDriver';
import { Replay } from '@/platform/Replay';
import type { ResolvedColors } from '@/theme/tokens';
import { withLayout } from '@/utils/rtl';

interface CountRingProps {
  /** Within the round. */
  count: number;
  target: number;
  /** Rises with each completed round. */
  rounds: number;
  colors: ResolvedColors;
}

const RING = 230;
const GLOW = 242;
const DISC = 172;

/** The count on its way to the target; a completed round fills the ring, glows and begins anew. */
export function CountRing({ count, target, rounds, colors: c }: CountRingProps) {
  const { t } = useTranslation();
  const reduced = useReducedMotion();
  const fraction = useFraction(count / target, rounds, reduced);
  const glow = useGlow(rounds, reduced);
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={target}
      aria-valuenow={count}
      aria-valuetext={t.digits(`${count} / ${target}`)}
      style={styles.ring}
    >
      <Animated.View style={[styles.glow, { borderColor: c.tintPrimary, opacity: glow }]} />
      <ProgressRing size={RING} stroke={7} fraction={fraction} color={c.tintPrimary} trackColor={c.fillTertiary}>
        <LiquidGlassCard borderRadius={DISC / 2} noPadding style={styles.disc}>
          <View style={styles.numbers}>
            <Count count={count} color={c.label} reduced={reduced} />
            <LimitedText maxFontSizeMultiplier={1.3} style={[styles.target, { color: c.labelSecondary }]}>
              {withLayout(`/ ${t.digits(target)}`)}
            </LimitedText>
          </View>
        </LiquidGlassCard>
      </ProgressRing>
    </View>
  );
}

function useFraction(fraction: number, rounds: number, reduced: boolean): Animated.Value {
  const [value] = useState(() => new Animated.Value(fraction));
  const seenRounds = useRef(rounds);
  useEffect(() => {
    const isRound = rounds > seenRounds.current;
    seenRounds.current = rounds;
    if (reduced) {
      value.setValue(fraction);
      return;
    }
    const move = (toValue: number, duration: number) => Animated.timing(value, { toValue, duration, useNativeDriver: false });
    if (!isRound) move(fraction, 200).start();
    else move(1, 250).start(({ finished }) => finished && value.setValue(fraction));
  }, [value, fraction, rounds, reduced]);
  return value;
}

function useGlow(rounds: number, reduced: boolean): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(0));
  const seen = useRef(rounds);
  useEffect(() => {
    const isRound = rounds > seen.current;
    seen.current = rounds;
    if (!isRound || reduced) return;
    const to = (toValue: number, duration: number) => Animated.timing(opacity, { toValue, duration, useNativeDriver: nativeDriver });
    Animated.sequence([to(0.4, 300), to(0, 500)]).start();
  }, [opacity, rounds, reduced]);
  return opacity;
}

const RISE = [
  { at: 0, opacity: 0, translateY: 16 },
  { at: 1, opacity: 1, translateY: 0 },
];

function Count({ count, color, reduced }: { count: number; color: string; reduced: boolean }) {
  const { t } = useTranslation();
  const text = (
    <LimitedText maxFontSizeMultiplier={1.3} style={[styles.count, { color }]}>
      {t.digits(count)}
    </LimitedText>
  );
  if (reduced) return text;
  return (
    <Replay on={count} keyframes={RISE} duration={200}>
      {text}
    </Replay>
  );
}

const styles = StyleSheet.create({
  ring: { width: GLOW, height: GLOW, alignItems: 'center', justifyContent: 'center' },
  glow: { ...StyleSheet.absoluteFill, borderRadius: GLOW / 2, borderWidth: 6 },
  disc: { width: DISC, height: DISC },
  numbers: { width: DISC, height: DISC, alignItems: 'center', justifyContent: 'center' },
  count: { fontSize: 60, lineHeight: 70, fontWeight: '300', fontVariant: ['tabular-nums'] },
  target: { fontSize: 17, fontVariant: ['tabular-nums'] },
});
