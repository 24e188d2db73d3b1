// No screen leads here: see "On no screen" in docs/lookup.md.
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Animated, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useCurrentTimeOfDay } from '@/hooks/useCurrentTimeOfDay';
import { useScreenSize } from '@/platform/screenSize';
import type { TimeOfDay } from '@/services/prayerTimes';
import { colors } from '@/theme/colors';

interface GradientBackgroundProps {
  /** By default what the device's clock says. */
  timeOfDay?: TimeOfDay;
  /** In place of the time of day's; two or more. */
  customColors?: string[];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** The scroll offset of the screen's list: scrolling moves the day away and uncovers the night. */
  scrollY?: Animated.Value;
}

type GradientColors = [string, string, ...string[]];

const skyAt = (timeOfDay: TimeOfDay): GradientColors => {
  const { start, middle, end } = colors.background[timeOfDay];
  return [start, middle, end];
};
const { start: lightStart, end: lightEnd } = colors.simpleLight.background;

/** Fills the screen behind its content, from the top edge to the bottom. */
export function GradientBackground({ timeOfDay, customColors = [], style, children, scrollY }: GradientBackgroundProps) {
  const { isLight } = useThemeMode();
  const timeOfDayNow = useCurrentTimeOfDay();
  const shownTime = timeOfDay ?? timeOfDayNow;
  const isNight = shownTime === 'night';

  const [first, second, ...others] = customColors;
  let gradient: GradientColors = isLight ? [lightStart, lightEnd] : skyAt(shownTime);
  if (first !== undefined && second !== undefined) gradient = [first, second, ...others];

  return (
    <View style={[styles.container, style]}>
      {!isNight && <LinearGradient colors={skyAt('night')} style={StyleSheet.absoluteFill} />}
      {isNight || !scrollY ? (
        <LinearGradient colors={gradient} style={StyleSheet.absoluteFill} />
      ) : (
        <ScrollingGradient colors={gradient} scrollY={scrollY} />
      )}
      {children}
    </View>
  );
}

function ScrollingGradient({ colors: gradient, scrollY }: { colors: GradientColors; scrollY: Animated.Value }) {
  const { height } = useScreenSize();
  const moving = {
    height: 1.5 * height,
    opacity: scrollY.interpolate({ inputRange: [100, 500], outputRange: [1, 0], extrapolate: 'clamp' }),
    transform: [
      {
        translateY: scrollY.interpolate({
          inputRange: [100, 600],
          outputRange: [0, -0.7 * height],
          extrapolate: 'clamp',
        }),
      },
    ],
  };
  return (
    <Animated.View style={[styles.moving, moving]}>
      <LinearGradient colors={gradient} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'hidden' },
  moving: { position: 'absolute', top: 0, start: 0, end: 0, pointerEvents: 'none' },
});
