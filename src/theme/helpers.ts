// No screen leads here: see "On no screen" in docs/lookup.md.
import type { TextStyle, ViewStyle } from 'react-native';
import type { PrayerKey } from '@/utils/prayerNames';
import { colors, hexAlpha } from './colors';

const { imsakiye, status, simpleLight, calendar } = colors;

/** A colour of three or six digits with the alpha of that name. */
export function withAlpha(color: string, alpha: keyof typeof hexAlpha): string {
  const digits = color.replace('#', '');
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return `#${full}${hexAlpha[alpha]}`;
}

interface PrayerColor {
  color: string;
  accentBg: string;
  border: string;
}

const prayerColors: Record<PrayerKey, Record<'dark' | 'light', PrayerColor>> = {
  imsak: {
    dark: { color: imsakiye.sahur, accentBg: 'rgba(94, 234, 212, 0.08)', border: 'rgba(94, 234, 212, 0.12)' },
    light: { color: imsakiye.sahurLight, accentBg: 'rgba(0, 105, 92, 0.08)', border: 'rgba(0, 105, 92, 0.10)' },
  },
  gunes: {
    dark: { color: status.warning, accentBg: 'rgba(245, 158, 11, 0.08)', border: 'rgba(245, 158, 11, 0.10)' },
    light: { color: '#B8860B', accentBg: 'rgba(184, 134, 11, 0.06)', border: 'rgba(184, 134, 11, 0.10)' },
  },
  ogle: {
    dark: { color: status.success, accentBg: 'rgba(16, 185, 129, 0.08)', border: 'rgba(16, 185, 129, 0.10)' },
    light: { color: '#065F46', accentBg: 'rgba(6, 95, 70, 0.06)', border: 'rgba(6, 95, 70, 0.10)' },
  },
  ikindi: {
    dark: { color: status.info, accentBg: 'rgba(59, 130, 246, 0.08)', border: 'rgba(59, 130, 246, 0.10)' },
    light: { color: '#1E40AF', accentBg: 'rgba(30, 64, 175, 0.06)', border: 'rgba(30, 64, 175, 0.10)' },
  },
  aksam: {
    dark: { color: imsakiye.iftar, accentBg: 'rgba(252, 211, 77, 0.08)', border: 'rgba(252, 211, 77, 0.12)' },
    light: { color: imsakiye.iftarLight, accentBg: 'rgba(180, 140, 0, 0.08)', border: 'rgba(180, 140, 0, 0.10)' },
  },
  yatsi: {
    dark: { color: colors.prayer.yatsi, accentBg: 'rgba(139, 92, 246, 0.08)', border: 'rgba(139, 92, 246, 0.10)' },
    light: { color: '#5B21B6', accentBg: 'rgba(91, 33, 182, 0.06)', border: 'rgba(91, 33, 182, 0.10)' },
  },
};

export function getPrayerColor(prayer: PrayerKey, isLight: boolean): PrayerColor {
  return { ...prayerColors[prayer][isLight ? 'light' : 'dark'] };
}

export function getAllPrayerColors(isLight: boolean): Record<PrayerKey, PrayerColor> {
  return {
    imsak: getPrayerColor('imsak', isLight),
    gunes: getPrayerColor('gunes', isLight),
    ogle: getPrayerColor('ogle', isLight),
    ikindi: getPrayerColor('ikindi', isLight),
    aksam: getPrayerColor('aksam', isLight),
    yatsi: getPrayerColor('yatsi', isLight),
  };
}

const glows = {
  subtle: { alpha: '33', radius: 8 },
  medium: { alpha: '66', radius: 15 },
  strong: { alpha: '99', radius: 25 },
};

/** A glow in a colour of six digits. */
export function getGlowStyle(color: string, isSubdued: boolean, intensity: keyof typeof glows = 'medium'): ViewStyle {
  const { alpha, radius } = glows[isSubdued ? 'subtle' : intensity];
  return { boxShadow: `0 0 ${radius}px ${color}${alpha}` };
}

export function getTextGlowStyle(color: string, isOff: boolean, radius = 20): TextStyle | undefined {
  if (isOff) return undefined;
  return { textShadowColor: color, textShadowOffset: { width: 0, height: 0 }, textShadowRadius: radius };
}

const glassVariants = {
  featured: {
    light: { bg: 'rgba(255, 255, 255, 0.85)', border: 'rgba(26, 47, 74, 0.15)', shine: 'rgba(255, 255, 255, 0.6)' },
    dark: { bg: 'rgba(30, 58, 95, 0.50)', border: 'rgba(255, 255, 255, 0.10)', shine: 'rgba(255, 255, 255, 0.06)' },
  },
  elevated: {
    light: { bg: 'rgba(255, 255, 255, 0.90)', border: 'rgba(26, 47, 74, 0.12)', shine: 'rgba(255, 255, 255, 0.5)' },
    dark: { bg: 'rgba(30, 58, 95, 0.60)', border: 'rgba(255, 255, 255, 0.12)', shine: 'rgba(255, 255, 255, 0.08)' },
  },
  muted: {
    light: { bg: 'rgba(26, 47, 74, 0.03)', border: 'rgba(26, 47, 74, 0.06)', shine: 'rgba(255, 255, 255, 0.3)' },
    dark: { bg: 'rgba(255, 255, 255, 0.03)', border: 'rgba(255, 255, 255, 0.04)', shine: 'rgba(255, 255, 255, 0.02)' },
  },
  default: {
    light: { bg: simpleLight.glass.background, border: simpleLight.glass.border, shine: simpleLight.glass.shine },
    dark: { bg: colors.glass.background, border: colors.glass.border, shine: colors.glass.shine },
  },
};

export function getGlassBackground(isLight: boolean, variant: keyof typeof glassVariants = 'default') {
  const looks = Object.hasOwn(glassVariants, variant) ? glassVariants[variant] : glassVariants.default;
  return { ...looks[isLight ? 'light' : 'dark'] };
}

export function getDisabledStyle(isDisabled: boolean, opacity = 0.3): ViewStyle | undefined {
  return isDisabled ? { opacity } : undefined;
}

export function getCalendarThemeColors(isLight: boolean) {
  const look = isLight ? simpleLight : colors;
  const pick = (dark: string, light: string) => (isLight ? light : dark);
  const gridBg = pick(calendar.gridBg, calendar.gridBgLight);
  const gridBorder = pick(calendar.gridBorder, calendar.gridBorderLight);
  return {
    textPrimary: look.text.primary,
    textSecondary: look.text.secondary,
    textMuted: look.text.muted,
    textDisabled: look.text.disabled,
    accent: look.accent,
    primary: look.primary,
    cardBg: gridBg,
    gridBg,
    border: gridBorder,
    gridBorder,
    borderLight: pick('rgba(255, 255, 255, 0.06)', 'rgba(26, 47, 74, 0.06)'),
    selectedBg: pick(calendar.selectedBg, calendar.selectedBgLight),
    selectedText: calendar.selectedText,
    fridayColor: pick(calendar.fridayText, calendar.fridayTextLight),
    specialDotBg: pick(calendar.specialDotBg, calendar.specialDotBgLight),
    specialDotColor: pick(calendar.specialDot, calendar.specialDotLight),
    todayBorder: pick(calendar.todayBorder, calendar.todayBorderLight),
    todayGlow: calendar.todayGlow,
    hijriText: pick(calendar.hijriText, calendar.hijriTextLight),
    otherMonthText: pick(calendar.otherMonthText, calendar.otherMonthTextLight),
    quickBtnBg: pick(calendar.quickBtnBg, calendar.quickBtnBgLight),
    quickBtnBorder: pick(calendar.quickBtnBorder, calendar.quickBtnBorderLight),
    upcomingTodayBg: pick(calendar.upcomingTodayBg, calendar.upcomingTodayBgLight),
    upcomingTomorrowBg: pick(calendar.upcomingTomorrowBg, calendar.upcomingTomorrowBgLight),
  };
}

export function getImsakiyeThemeColors(isLight: boolean) {
  const pick = (dark: string, light: string) => (isLight ? light : dark);
  return {
    sahurColor: pick(imsakiye.sahur, imsakiye.sahurLight),
    sahurBg: pick(imsakiye.sahurBg, imsakiye.sahurBgLight),
    sahurBorder: pick(imsakiye.sahurBorder, imsakiye.sahurBorderLight),
    iftarColor: pick(imsakiye.iftar, imsakiye.iftarLight),
    iftarBg: pick(imsakiye.iftarBg, imsakiye.iftarBgLight),
    iftarBorder: pick(imsakiye.iftarBorder, imsakiye.iftarBorderLight),
    fridayColor: pick(imsakiye.friday, imsakiye.fridayLight),
    fridayBg: pick(imsakiye.fridayBg, imsakiye.fridayBgLight),
    specialColor: pick(imsakiye.special, imsakiye.specialLight),
    specialBg: pick(imsakiye.specialBg, imsakiye.specialBgLight),
    dayRowBg: pick(imsakiye.dayRowBg, imsakiye.dayRowBgLight),
    dayRowBorder: pick(imsakiye.dayRowBorder, imsakiye.dayRowBorderLight),
    expandedBg: pick(imsakiye.expandedBg, imsakiye.expandedBgLight),
  };
}
