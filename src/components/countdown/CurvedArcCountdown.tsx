import { StyleSheet, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useAfterInteractions } from '@/hooks/useAfterInteractions';
import { labels, resolve, separatorsFills, system, tint } from '@/theme/tokens';
import { CountdownDigits } from './CountdownDigits';
import { ARC_HEIGHT, CurvedArcProgress } from './CurvedArcProgress';
import { PrayerLabel } from './PrayerLabel';
import type { CountdownPageProps } from './types';
import { useUrgencyState } from './useUrgencyState';
import { inVisibleSteps } from './visibleSteps';

const DIGITS_HEIGHT = 56;

/** The current prayer over an arc with the sun on its way. */
export function CurvedArcCountdown({
  currentPrayer,
  hours,
  minutes,
  seconds,
  totalSeconds,
  remainingSeconds,
  isTicking,
}: CountdownPageProps) {
  const { colorScheme } = useThemeMode();
  const labelColor = resolve(labels.label, colorScheme);
  const sunColor = resolve(tint.tintSecondary, colorScheme);
  const { level, progress, fillColor, fillColorEnd } = useUrgencyState({
    totalSeconds,
    remainingSeconds,
    colors: {
      normal: resolve(tint.tintPrimary, colorScheme),
      normalGradientEnd: sunColor,
      warning: resolve(system.systemOrange, colorScheme),
      critical: resolve(system.systemRed, colorScheme),
    },
    pulse: false,
  });
  // Out of sight, arc and digits only keep their place until the home screen stands: they would take a tenth of its start.
  const isDrawn = useAfterInteractions() || isTicking;

  return (
    <View style={styles.column}>
      <PrayerLabel
        prayerName={currentPrayer}
        labelColor={labelColor}
        secondaryColor={resolve(labels.labelSecondary, colorScheme)}
      />
      <View style={styles.figures}>
        {isDrawn && (
          <>
            <CurvedArcProgress
              progress={inVisibleSteps(progress)}
              fillColor={fillColor}
              fillColorEnd={fillColorEnd}
              trackColor={resolve(separatorsFills.fillTertiary, colorScheme)}
              indicatorColor={level === 'normal' ? sunColor : fillColor}
            />
            <CountdownDigits
              hours={hours}
              minutes={minutes}
              seconds={seconds}
              isTicking={isTicking}
              fontSize={48}
              lineHeight={DIGITS_HEIGHT}
              labelColor={labelColor}
              separatorColor={resolve(labels.labelQuaternary, colorScheme)}
            />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', alignItems: 'center' },
  figures: { height: ARC_HEIGHT + DIGITS_HEIGHT },
});
