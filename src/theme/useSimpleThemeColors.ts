// No screen leads here: see "On no screen" in docs/lookup.md.
import { useThemeMode } from '@/contexts/ThemeContext';
import { colors } from './colors';
import type { ColorScheme } from './tokens';

const { simpleLight, simpleDark } = colors;

/** The record of the simple look; every scheme but "light" counts as dark. */
export function getSimpleThemeColors(scheme: ColorScheme) {
  const isLight = scheme === 'light';
  return { ...(isLight ? simpleLight : simpleDark), isLight, isDark: !isLight };
}

export function useSimpleThemeColors() {
  return getSimpleThemeColors(useThemeMode().colorScheme);
}

export default useSimpleThemeColors;

/** One row of a prayer list. */
export function getPrayerItemColors(scheme: ColorScheme, isHighlighted: boolean, isDimmed: boolean) {
  const look = getSimpleThemeColors(scheme);
  const opacity = isDimmed ? 0.4 : 1;
  if (!isHighlighted) {
    return {
      background: look.glass.background,
      border: look.glass.border,
      nameColor: look.text.muted,
      timeColor: look.text.primary,
      opacity,
    };
  }
  return {
    background: look.isLight ? 'rgba(0, 121, 107, 0.12)' : 'rgba(0, 150, 136, 0.15)',
    border: look.isLight ? 'rgba(0, 121, 107, 0.3)' : 'rgba(0, 150, 136, 0.4)',
    nameColor: look.primaryLight,
    timeColor: look.primaryLight,
    opacity,
  };
}
