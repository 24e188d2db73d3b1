import { StyleSheet, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve, separatorsFills, system, tint } from '@/theme/tokens';
import { CountdownDigits } from './CountdownDigits';
import { LinearProgressBar } from './LinearProgressBar';
import { TransitionLabel } from './TransitionLabel';
import type { CountdownPageProps } from './types';
import { useUrgencyState } from './useUrgencyState';
import { inVisibleSteps } from './visibleSteps';

/** The time left in large figures over a thin bar. */
export function LinearCountdown({
  currentPrayer,
  nextPrayer,
  nextPrayerTime,
  hours,
  minutes,
  seconds,
  totalSeconds,
  remainingSeconds,
  isTicking,
}: Omit<CountdownPageProps, 'previousPrayerTime'>) {
  const { colorScheme } = useThemeMode();
  const labelColor = resolve(labels.label, colorScheme);
  const { progress, fillColor, pulseOpacity } = useUrgencyState({
    totalSeconds,
    remainingSeconds,
    colors: {
      normal: resolve(tint.tintPrimary, colorScheme),
      warning: resolve(system.systemOrange, colorScheme),
      critical: resolve(system.systemRed, colorScheme),
    },
  });

  return (
    <View style={styles.column}>
      <CountdownDigits
        hours={hours}
        minutes={minutes}
        seconds={seconds}
        isTicking={isTicking}
        labelColor={labelColor}
        separatorColor={resolve(labels.labelQuaternary, colorScheme)}
      />
      <View style={styles.bar}>
        <LinearProgressBar
          progress={inVisibleSteps(progress) * 100}
          fillColor={fillColor}
          trackColor={resolve(separatorsFills.fillTertiary, colorScheme)}
          pulseOpacity={pulseOpacity}
        />
      </View>
      <TransitionLabel
        currentPrayer={currentPrayer}
        nextPrayer={nextPrayer}
        nextPrayerTime={nextPrayerTime}
        labelSecondaryColor={resolve(labels.labelSecondary, colorScheme)}
        labelTertiaryColor={resolve(labels.labelTertiary, colorScheme)}
        labelColor={labelColor}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', alignItems: 'center' },
  bar: { width: '100%', marginTop: 20 },
});
