import { memo, useId } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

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
  backgroundRadius = Math.round(size * 0.2237),
}: AppLogoProps) {
  const scheme = appLogoColorSchemes[mode];
  const radius = (backgroundRadius * 200) / size;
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
        <Circle cx={50} cy={18} r={5} fill={scheme.moon} />
        <Circle cx={53} cy={16.5} r={3.5} fill={scheme.moonCrescent} />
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
      <Circle cx={50} cy={16} r={6} fill={scheme.moon} />
      <Circle cx={53.5} cy={14} r={4.5} fill={scheme.moonCrescentFill} />
    </Svg>
  );
});
AppLogoMinimal.displayName = 'AppLogoMinimal';

export default AppLogo;
