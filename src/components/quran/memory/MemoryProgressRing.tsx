// No screen leads here: see "On no screen" in docs/lookup.md.
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { ProgressRing } from '@/components/common/ProgressRing';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { LimitedText } from '@/platform/LimitedText';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { clamp } from '@/utils/clamp';

interface MemoryProgressRingProps {
  percentage: number;
  size?: number;
  strokeWidth?: number;
  scheme: ColorScheme;
  centerText?: string;
  /** Below the text in the middle. */
  bottomText?: string;
}

/** Sweeps to what has been read; green when that is all. */
export function MemoryProgressRing({ percentage, size = 80, strokeWidth = 6, scheme, centerText, bottomText }: MemoryProgressRingProps) {
  const c = resolveAll(scheme);
  const reduced = useReducedMotion();
  const [swept] = useState(() => new Animated.Value(0));
  const fraction = clamp(percentage / 100, 0, 1);
  useEffect(() => {
    if (reduced) {
      swept.setValue(fraction);
      return;
    }
    const sweep = Animated.spring(swept, { toValue: fraction, damping: 20, stiffness: 150, useNativeDriver: false });
    sweep.start();
    return () => sweep.stop();
  }, [fraction, reduced, swept]);
  return (
    <ProgressRing size={size} stroke={strokeWidth} fraction={swept} color={fraction >= 1 ? c.systemGreen : c.tintPrimary} trackColor={c.fillTertiary}>
      {centerText ? (
        <>
          <LimitedText maxFontSizeMultiplier={1.2} style={[styles.center, { color: c.label }]}>
            {centerText}
          </LimitedText>
          {bottomText ? (
            <LimitedText maxFontSizeMultiplier={1.2} style={[styles.bottom, { color: c.labelSecondary }]}>
              {bottomText}
            </LimitedText>
          ) : null}
        </>
      ) : null}
    </ProgressRing>
  );
}

const styles = StyleSheet.create({
  center: { fontSize: 17, lineHeight: 22, fontWeight: '600', fontVariant: ['tabular-nums'] },
  bottom: { fontSize: 11, lineHeight: 15 },
});
