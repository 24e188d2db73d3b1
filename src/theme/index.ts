export { colors, hexAlpha } from './colors';
export {
  getAllPrayerColors,
  getCalendarThemeColors,
  getDisabledStyle,
  getGlassBackground,
  getGlowStyle,
  getImsakiyeThemeColors,
  getPrayerColor,
  getTextGlowStyle,
  withAlpha,
} from './helpers';
export { duration, easing } from './motion';
export { shadows } from './shadows';
export { spacing } from './spacing';
export {
  appleColors,
  backgrounds,
  glass,
  grays,
  labels,
  quranReader,
  resolve,
  resolveAll,
  separatorsFills,
  statusOverlays,
  system,
  systemOverlays,
  tajweed,
  tint,
  tintOverlays,
} from './tokens';
export type { ColorScheme, ColorToken, ResolvedColors } from './tokens';
export { typography } from './typography';
export { getPrayerItemColors, getSimpleThemeColors, useSimpleThemeColors } from './useSimpleThemeColors';
