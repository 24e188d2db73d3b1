import { StyleSheet, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { PulsingView } from '@/platform/PulsingView';
import { TurningView } from '@/platform/TurningView';
import { resolveAll } from '@/theme/tokens';
import { COMPASS_SIZE, CompassDial } from './CompassDial';
import type { AlignmentState } from './guidance';
import { QiblaArrow } from './QiblaArrow';

interface CompassDiscProps {
  heading: number;
  /** Null until it is known which way the dial lies: the Kaaba would seem to be where it isn't. */
  qiblaDirection: number | null;
  alignment: AlignmentState;
}

/** The dial that turns with the ground, and on it the Kaaba. */
export function CompassDisc({ heading, qiblaDirection, alignment }: CompassDiscProps) {
  const { colorScheme, isLight } = useThemeMode();
  const colors = resolveAll(colorScheme);
  const reducedMotion = useReducedMotion();
  const isAligned = alignment === 'aligned';
  const dialColors = {
    dialBg: colors.gray6,
    dialTick: colors.labelQuaternary,
    dialMajorTick: colors.labelTertiary,
    dialLetter: colors.labelSecondary,
    dialNorth: colors.systemRed,
    dialNorthBg: colors.redMuted,
    dialCenterDot: colors.labelTertiary,
    dialMinorTick: colors.labelQuaternary,
    dialMediumTick: colors.labelSecondary,
  };
  const look = isAligned
    ? { borderColor: colors.systemGreen, borderWidth: 2, boxShadow: `0 2px 16px ${colors.systemGreen}${isLight ? '33' : '66'}` }
    : { borderColor: colors.separator, borderWidth: 1.5, boxShadow: `0 2px 8px rgba(0, 0, 0, ${isLight ? 0.08 : 0.25})` };
  return (
    <PulsingView
      isPulsing={isAligned && !reducedMotion}
      scale={1.015}
      duration={1000}
      style={[styles.disc, { backgroundColor: colors.backgroundGroupedSecondary }, look]}
    >
      {/* Against the phone's own turn, so that north stays where it is. */}
      <TurningView degrees={-heading} isAnimated={!reducedMotion} style={styles.layer}>
        <CompassDial colors={dialColors} />
        {qiblaDirection !== null && (
          <View style={[styles.layer, { transform: [{ rotate: `${qiblaDirection}deg` }] }]}>
            <QiblaArrow color={colors.tintPrimary} alignedColor={colors.systemGreen} alignmentState={alignment} />
          </View>
        )}
      </TurningView>
    </PulsingView>
  );
}

const styles = StyleSheet.create({
  disc: { width: COMPASS_SIZE, height: COMPASS_SIZE, borderRadius: COMPASS_SIZE / 2, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute', width: COMPASS_SIZE, height: COMPASS_SIZE },
});
