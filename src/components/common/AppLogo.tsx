// No screen leads here: see "On no screen" in docs/lookup.md.
import { memo, useId } from 'react';
import Svg, { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

// `moonCrescent` and `moonCrescentFill` are for a disc painted over the moon. The logos draw the crescent alone, which looks right on any background.
const colors = {
  bgGradient: { start: '#00A878', end: '#008F64' },
  mosque: 'rgba(255,255,255,0.95)',
  moon: '#F0A500',
  moonCrescent: 'rgba(255,255,255,0.95)',
  door: '#008F64',
  mosqueFill: '#00A878',
  moonCrescentFill: '#00A878',
};

export const appLogoColorSchemes = { dark: colors, light: colors };

type Mode = keyof typeof appLogoColorSchemes;

type AppLogoProps = {
  size?: number;
  mode?: Mode;
  showBackground?: boolean;
  /** In points; by default the rounding of a phone's app icon. */
  backgroundRadius?: number;
};

// One path, since the white is slightly see-through: overlapping shapes would show their seams.
const mosque =
  'M10 32q4-8 8 0v46a2 2 0 0 1-2 2h-4a2 2 0 0 1-2-2Z' +
  'M82 32q4-8 8 0v46a2 2 0 0 1-2 2h-4a2 2 0 0 1-2-2Z' +
  'M22 52q28-38 56 0v26a2 2 0 0 1-2 2H24a2 2 0 0 1-2-2Z';

/** The mosque and crescent on the app's green square. */
export const AppLogo = memo(function AppLogo({
  size = 120,
  mode = 'dark',
  showBackground = true,
  backgroundRadius,
}: AppLogoProps) {
  const scheme = appLogoColorSchemes[mode];
  const radius = ((backgroundRadius ?? Math.round(size * 0.2237)) * 200) / size;
  // In a browser all drawings share one page, and so their gradients' names.
  const id = useId();

  return (
    <Svg width={size} height={size} viewBox="0 0 200 200" fill="none" aria-hidden>
      <Defs>
        <LinearGradient id={`${id}square`} x1="0%" y1="0%" x2="100%" y2="100%">
          <Stop offset="0%" stopColor={scheme.bgGradient.start} />
          <Stop offset="100%" stopColor={scheme.bgGradient.end} />
        </LinearGradient>
        <LinearGradient id={`${id}shine`} x1="0%" y1="0%" x2="0%" y2="55%">
          <Stop offset="0%" stopColor="#FFFFFF" stopOpacity={0.15} />
          <Stop offset="100%" stopColor="#FFFFFF" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {showBackground && (
        <>
          <Rect width={200} height={200} rx={radius} fill={`url(#${id}square)`} />
          <Rect width={200} height={110} rx={radius} fill={`url(#${id}shine)`} />
        </>
      )}
      <G transform="translate(25 25) scale(1.5)">
        <Path d={mosque} fill={scheme.mosque} />
        <Path d="M40 80V66q10-10 20 0v14Z" fill={scheme.door} />
        <Path d="M51.64 13.28a5 5 0 1 0 3.12 6.24 3.5 3.5 0 1 1-3.12-6.24Z" fill={scheme.moon} />
      </G>
    </Svg>
  );
});
AppLogo.displayName = 'AppLogo';

/** The mosque and crescent alone, in green. */
export const AppLogoMinimal = memo(function AppLogoMinimal({
  size = 48,
  mode = 'dark',
}: Pick<AppLogoProps, 'size' | 'mode'>) {
  const scheme = appLogoColorSchemes[mode];
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100" fill={scheme.mosqueFill} aria-hidden>
      <Path d={mosque} />
      <Path d="M51.21 10.12a6 6 0 1 0 4.47 7.82 4.5 4.5 0 1 1-4.47-7.82Z" fill={scheme.moon} />
    </Svg>
  );
});
AppLogoMinimal.displayName = 'AppLogoMinimal';

export default AppLogo;
