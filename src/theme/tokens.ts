export type ColorScheme = 'light' | 'dark';

/** One role's value in each scheme: nearly always a colour. */
export interface ColorToken<Value = string> {
  light: Value;
  dark: Value;
}

// Hex colours keep six digits: callers append an alpha to them, or cut them into channels.

export const tint = {
  tintPrimary: { light: '#00796B', dark: '#4DB6AC' },
  tintPrimaryForeground: { light: '#FFFFFF', dark: '#000000' },
  tintSecondary: { light: '#A66800', dark: '#FFB74D' },
  tintSecondaryForeground: { light: '#FFFFFF', dark: '#000000' },
};

export const backgrounds = {
  background: { light: '#FFFFFF', dark: '#000000' },
  backgroundSecondary: { light: '#F2F2F7', dark: '#1C1C1E' },
  backgroundTertiary: { light: '#FFFFFF', dark: '#2C2C2E' },
  backgroundGrouped: { light: '#F2F2F7', dark: '#000000' },
  backgroundGroupedSecondary: { light: '#FFFFFF', dark: '#1C1C1E' },
  backgroundGroupedTertiary: { light: '#F2F2F7', dark: '#2C2C2E' },
  backgroundElevated: { light: '#FFFFFF', dark: '#1C1C1E' },
};

export const labels = {
  label: { light: '#000000', dark: '#FFFFFF' },
  labelSecondary: { light: 'rgba(60,60,67,0.60)', dark: 'rgba(235,235,245,0.60)' },
  labelTertiary: { light: 'rgba(60,60,67,0.30)', dark: 'rgba(235,235,245,0.30)' },
  labelQuaternary: { light: 'rgba(60,60,67,0.18)', dark: 'rgba(235,235,245,0.18)' },
};

export const separatorsFills = {
  separator: { light: 'rgba(60,60,67,0.29)', dark: 'rgba(84,84,88,0.65)' },
  opaqueSeparator: { light: '#C6C6C8', dark: '#38383A' },
  fill: { light: 'rgba(120,120,128,0.20)', dark: 'rgba(120,120,128,0.36)' },
  fillSecondary: { light: 'rgba(120,120,128,0.16)', dark: 'rgba(120,120,128,0.32)' },
  fillTertiary: { light: 'rgba(118,118,128,0.12)', dark: 'rgba(118,118,128,0.24)' },
  fillQuaternary: { light: 'rgba(116,116,128,0.08)', dark: 'rgba(116,116,128,0.18)' },
};

export const grays = {
  gray: { light: '#8E8E93', dark: '#8E8E93' },
  gray2: { light: '#AEAEB2', dark: '#636366' },
  gray3: { light: '#C7C7CC', dark: '#48484A' },
  gray4: { light: '#D1D1D6', dark: '#3A3A3C' },
  gray5: { light: '#E5E5EA', dark: '#2C2C2E' },
  gray6: { light: '#F2F2F7', dark: '#1C1C1E' },
};

export const system = {
  systemRed: { light: '#FF3B30', dark: '#FF453A' },
  systemOrange: { light: '#FF9500', dark: '#FF9F0A' },
  systemYellow: { light: '#FFCC00', dark: '#FFD60A' },
  systemGreen: { light: '#34C759', dark: '#30D158' },
  systemGreenAccessible: { light: '#248A3D', dark: '#30D158' },
  systemBlue: { light: '#007AFF', dark: '#0A84FF' },
  systemTeal: { light: '#5AC8FA', dark: '#64D2FF' },
  systemPurple: { light: '#AF52DE', dark: '#BF5AF2' },
  systemPink: { light: '#FF2D55', dark: '#FF375F' },
  systemIndigo: { light: '#5856D6', dark: '#5E5CE6' },
};

export const glass = {
  glassBackground: { light: 'rgba(255, 255, 255, 0.72)', dark: 'rgba(30, 30, 30, 0.72)' },
  glassBorder: { light: 'rgba(255, 255, 255, 0.2)', dark: 'rgba(255, 255, 255, 0.08)' },
  glassSpecularHighlight: { light: 'rgba(255, 255, 255, 0.06)', dark: 'rgba(255, 255, 255, 0.04)' },
  blobBackground: { light: 'rgba(0, 121, 107, 0.10)', dark: 'rgba(77, 182, 172, 0.12)' },
  blobBorder: { light: 'rgba(255, 255, 255, 0.5)', dark: 'rgba(255, 255, 255, 0.12)' },
  searchBarPlaceholder: { light: 'rgba(60, 60, 67, 0.3)', dark: 'rgba(235, 235, 245, 0.3)' },
  tabBarBackground: { light: 'rgba(255, 255, 255, 0.15)', dark: 'rgba(255, 255, 255, 0.08)' },
};

export const tintOverlays = {
  tintPrimarySubtle: { light: 'rgba(0, 121, 107, 0.08)', dark: 'rgba(77, 182, 172, 0.08)' },
  tintPrimaryMuted: { light: 'rgba(0, 121, 107, 0.15)', dark: 'rgba(77, 182, 172, 0.15)' },
  tintSecondarySubtle: { light: 'rgba(166, 104, 0, 0.10)', dark: 'rgba(255, 183, 77, 0.10)' },
};

export const statusOverlays = {
  greenSubtle: { light: 'rgba(52, 199, 89, 0.10)', dark: 'rgba(48, 209, 88, 0.10)' },
  redSubtle: { light: 'rgba(255, 59, 48, 0.08)', dark: 'rgba(255, 69, 58, 0.08)' },
  redMuted: { light: 'rgba(255, 59, 48, 0.12)', dark: 'rgba(255, 69, 58, 0.15)' },
  orangeSubtle: { light: 'rgba(255, 149, 0, 0.08)', dark: 'rgba(255, 159, 10, 0.08)' },
};

export const systemOverlays = {
  systemGreenSubtle: { light: 'rgba(52, 199, 89, 0.10)', dark: 'rgba(48, 209, 88, 0.15)' },
  systemBlueSubtle: { light: 'rgba(0, 122, 255, 0.10)', dark: 'rgba(10, 132, 255, 0.15)' },
  systemOrangeSubtle: { light: 'rgba(255, 149, 0, 0.10)', dark: 'rgba(255, 159, 10, 0.15)' },
  systemRedSubtle: { light: 'rgba(255, 59, 48, 0.08)', dark: 'rgba(255, 69, 58, 0.12)' },
  systemPurpleSubtle: { light: 'rgba(175, 82, 222, 0.10)', dark: 'rgba(191, 90, 242, 0.15)' },
  systemYellowSubtle: { light: 'rgba(255, 204, 0, 0.10)', dark: 'rgba(255, 214, 10, 0.15)' },
};

export const appleColors = {
  tint,
  backgrounds,
  labels,
  separatorsFills,
  grays,
  system,
  glass,
  tintOverlays,
  statusOverlays,
  systemOverlays,
};

/** Washes of one colour for each scheme, given by its channels. */
const washes = (light: string, dark: string) => (lightAlpha: number | 'transparent', darkAlpha: number): ColorToken => ({
  light: lightAlpha === 'transparent' ? lightAlpha : `rgba(${light}, ${lightAlpha})`,
  dark: `rgba(${dark}, ${darkAlpha})`,
});
const ink = washes('26, 47, 74', '255, 255, 255');
const goldWash = washes('139, 117, 0', '201, 169, 78');
const teal = washes('0, 105, 92', '0, 150, 136');
const frost = washes('255, 255, 255', '30, 58, 95');
const solidGlass = washes('255, 255, 255', '20, 45, 80');
const overlay = washes('0, 0, 0', '0, 0, 0');
const prostration = washes('229, 62, 62', '229, 62, 62');

const reader = {
  readerBackground: { light: '#FFF8F0', dark: '#0D1B2A' },
  headerGradientStart: { light: '#FFF8F0', dark: '#0D1B2A' },
  headerGradientMid: { light: 'rgba(255,248,240,0.95)', dark: 'rgba(13,27,42,0.95)' },
  playerBackground: { light: 'rgba(255,248,240,0.98)', dark: 'rgba(13,27,42,0.98)' },
  playerBackgroundLight: { light: 'rgba(255,248,240,0.95)', dark: 'rgba(13,27,42,0.95)' },
  verseCardBackground: { light: 'rgba(255, 255, 255, 0.8)', dark: 'rgba(30, 58, 95, 0.25)' },
  gold: { light: '#8B7500', dark: '#C9A94E' },
  buttonForeground: { light: '#FFFFFF', dark: '#FFFFFF' },
  closeButtonBg: { light: 'rgba(0, 0, 0, 0.1)', dark: 'rgba(255, 255, 255, 0.1)' },
  mushafText: { light: '#1D1D1F', dark: '#E5E0D8' },
  mushafBannerText: { light: '#1D1D1F', dark: '#E5E0D8' },
  mushafTextMuted: { light: 'rgba(60,60,67,0.50)', dark: 'rgba(235,235,245,0.50)' },
  mushafBannerBg: { light: 'rgba(250,247,240,0.95)', dark: 'rgba(28,28,30,0.90)' },
  mushafInnerFrame: { light: 'transparent', dark: 'transparent' },
  mushafHizbMarker: { light: '#8B7500', dark: '#C9A94E' },
  mushafSecdeText: { light: '#C53030', dark: '#E53E3E' },
  mushafSvgContainer: { light: '#F2EFEA', dark: '#0A0A0A' },
  mushafSvgPaper: { light: '#FEFCF8', dark: '#1C1C1E' },
  mushafShadowColor: { light: '#000000', dark: '#000000' },
  mushafShadowOpacity: { light: 0.08, dark: 0.5 },
  mushafShadowRadius: { light: 20, dark: 24 },
  mushafShadowOffsetY: { light: 1, dark: 2 },
  mushafElevation: { light: 3, dark: 8 },
  verseCardBorder: ink(0.12, 0.08),
  okunusBackground: ink(0.05, 0.04),
  mealBackground: ink(0.06, 0.06),
  skeletonBackground: ink(0.08, 0.1),
  progressTrackBackground: ink(0.08, 0.08),
  goldGlow: goldWash('transparent', 0.3),
  goldFaint: goldWash(0.5, 0.5),
  goldVeryFaint: goldWash(0.25, 0.25),
  goldBorder: goldWash(0.15, 0.15),
  goldGlowFaint: goldWash(0.2, 0.2),
  mushafHeaderText: goldWash(0.7, 0.75),
  mushafGoldSubtle: goldWash(0.1, 0.15),
  mushafFrameBorder: goldWash(0.1, 0.12),
  mushafBannerBorder: goldWash(0.12, 0.18),
  mushafBannerInfo: goldWash(0.5, 0.5),
  mushafBesmeleDiv: goldWash(0.08, 0.12),
  mushafHeaderSep: goldWash(0.06, 0.1),
  mushafBookmarkBg: goldWash(0.08, 0.12),
  mushafVerseMarker: goldWash(0.5, 0.6),
  mushafSelectedBg: teal(0.14, 0.18),
  mushafSecdeBg: prostration(0.08, 0.12),
};

/** `ResolvedColors` knows these under a "reader" prefix. */
const prefixedReader = {
  gradientMid: { light: '#F5EDE3', dark: '#0D1B2A' },
  gradientEnd: { light: '#E8DED4', dark: '#1E3A5F' },
  glassBorderLight: ink(0.08, 0.06),
  tealGlow: teal('transparent', 0.3),
  tealFaint: teal(0.6, 0.6),
  tealBorder: teal(0.25, 0.25),
  tealBgVeryLight: teal(0.06, 0.06),
  glassBgLight: frost(0.6, 0.15),
  glassBgMedium: frost(0.7, 0.2),
  glassBgDark: frost(0.9, 0.3),
  glassBgSolid: solidGlass(0.4, 0.18),
  overlayBg: overlay(0.3, 0.5),
  overlayBgDark: overlay(0.6, 0.8),
  overlayBgVeryDark: overlay(0.7, 0.85),
  overlayBgFull: overlay(0.8, 0.95),
};

export const quranReader = {
  ...reader,
  ...prefixedReader,
  mushafBgGradient: { light: ['#FAF7F0', '#FAF7F0'], dark: ['#161412', '#161412'] } satisfies ColorToken<[string, string]>,
};

export const tajweed = {
  idgham: system.systemGreen,
  ikhfa: system.systemOrange,
  iqlab: system.systemBlue,
  qalqalah: system.systemRed,
  ghunna: system.systemPurple,
  madd: tint.tintSecondary,
  normal: tint.tintSecondary,
};

export const imsakiyeAccents = {
  sahur: { light: '#00695C', dark: '#5EEAD4' },
  sahurSubtle: { light: 'rgba(0, 105, 92, 0.08)', dark: 'rgba(94, 234, 212, 0.10)' },
  sahurBorder: { light: 'rgba(0, 105, 92, 0.15)', dark: 'rgba(94, 234, 212, 0.15)' },
  iftar: { light: '#A66800', dark: '#FCD34D' },
  iftarSubtle: { light: 'rgba(166, 104, 0, 0.08)', dark: 'rgba(252, 211, 77, 0.10)' },
  iftarBorder: { light: 'rgba(166, 104, 0, 0.15)', dark: 'rgba(252, 211, 77, 0.15)' },
};

/** Splash and onboarding. */
const firstScreens = {
  splashBackground: { light: '#E8EAF6', dark: '#000000' },
  splashGradientCenter: { light: '#E8EAF6', dark: '#0A0A1A' },
  splashGradientEdge: { light: '#F5F0E8', dark: '#050510' },
  splashCrescentColor: { light: '#D4910F', dark: '#FFB74D' },
  splashCrescentGlow: { light: 'rgba(212, 145, 15, 0.20)', dark: 'rgba(255, 183, 77, 0.35)' },
  splashCrescentGlowShadow: { light: '#D4910F', dark: '#FFB74D' },
  splashTextPrimary: { light: 'rgba(30, 30, 60, 0.85)', dark: 'rgba(255, 255, 255, 0.92)' },
  splashTextSecondary: { light: 'rgba(30, 30, 60, 0.45)', dark: 'rgba(255, 255, 255, 0.40)' },
  splashTextHint: { light: 'rgba(30, 30, 60, 0.55)', dark: 'rgba(255, 255, 255, 0.50)' },
  splashParticleColor: { light: 'rgba(30, 30, 60, 0.6)', dark: '#FFFFFF' },
  onboardingGold: { light: '#D4910F', dark: '#D4910F' },
  onboardingGoldEnd: { light: '#B8800C', dark: '#B8800C' },
  onboardingGoldGlow: { light: '#F5A623', dark: '#F5A623' },
  onboardingCardShadow: { light: 'rgba(0,0,0,0.08)', dark: '#000000' },
  onboardingSummaryBorder: { light: 'rgba(128,128,128,0.15)', dark: 'rgba(128,128,128,0.15)' },
};

type Resolved<Group> = { [Name in keyof Group]: Group[Name] extends ColorToken<infer Value> ? Value : never };
type Prefixed<Prefix extends string, Group> = {
  [Name in keyof Group & string as `${Prefix}${Capitalize<Name>}`]: Group[Name];
};

const prefixed = <Prefix extends string, Group extends object>(prefix: Prefix, group: Group) =>
  Object.fromEntries(
    Object.entries(group).map(([name, token]) => [`${prefix}${name[0]?.toUpperCase()}${name.slice(1)}`, token]),
  ) as Prefixed<Prefix, Group>;

const all = {
  ...tint,
  ...backgrounds,
  ...labels,
  ...separatorsFills,
  ...grays,
  ...system,
  ...glass,
  ...tintOverlays,
  ...statusOverlays,
  ...systemOverlays,
  ...reader,
  ...prefixed('reader', prefixedReader),
  ...prefixed('tajweed', tajweed),
  ...imsakiyeAccents,
  ...firstScreens,
};

export type ResolvedColors = Resolved<typeof all>;

/** A token's colour; for a missing token or one that is no colour, the scheme's plain text colour. */
export function resolve(token: ColorToken<unknown> | null | undefined, scheme: ColorScheme): string {
  const color = token?.[scheme];
  if (typeof color === 'string') return color;
  return scheme === 'dark' ? '#FFFFFF' : '#000000';
}

const resolved: Partial<Record<ColorScheme, ResolvedColors>> = {};

/** Every colour of one scheme in a flat record, made once: each card of a list asks for it. */
export function resolveAll(scheme: ColorScheme): Readonly<ResolvedColors> {
  return (resolved[scheme] ??= Object.fromEntries(Object.entries(all).map(([name, token]) => [name, token[scheme]])) as ResolvedColors);
}
