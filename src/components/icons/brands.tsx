import { Circle, Path, Rect } from 'react-native-svg';

import { Drawing, type IconProps, lineIcon, solidIcon } from './drawing';

// The services' own marks: their shapes and colours are not ours to change.

export function GoogleIcon({ size = 24 }: IconProps) {
  return (
    <Drawing size={size} grid={24}>
      <Path
        d="M22.36 10H12v4.26h5.92a5.1 5.1 0 0 1-2.21 3.31v2.77h3.57c2.08-1.92 3.28-4.74 3.28-8.09 0-.78-.07-1.53-.2-2.25Z"
        fill="#4285F4"
      />
      <Path
        d="M12 23c2.97 0 5.46-.98 7.28-2.66l-3.57-2.77A6.6 6.6 0 0 1 5.84 14.1H2.18v2.83A11 11 0 0 0 12 23Z"
        fill="#34A853"
      />
      <Path d="M5.84 14.1a6.6 6.6 0 0 1 0-4.2V7.07H2.18a11 11 0 0 0 0 9.86Z" fill="#FBBC05" />
      <Path
        d="M12 5.38c1.62 0 3.06.56 4.21 1.64l3.15-3.15A11 11 0 0 0 2.18 7.07L5.84 9.9A6.57 6.57 0 0 1 12 5.38Z"
        fill="#EA4335"
      />
    </Drawing>
  );
}

export const AppleIcon = solidIcon(
  <Path d="M12.14 6.94c-.87 0-2.21-.99-3.63-.95a5.4 5.4 0 0 0-4.55 2.76C2.02 12.12 3.46 17.1 5.35 19.83c.93 1.33 2.03 2.83 3.48 2.78 1.39-.05 1.91-.9 3.6-.9 1.68 0 2.16.9 3.63.87 1.5-.02 2.45-1.35 3.37-2.7a11.9 11.9 0 0 0 1.52-3.13 4.86 4.86 0 0 1-2.95-4.45 4.94 4.94 0 0 1 2.38-4.18 5.12 5.12 0 0 0-4.03-2.18c-1.83-.14-3.36 1-4.22 1ZM15.24 4.13A5 5 0 0 0 16.38.62a5.05 5.05 0 0 0-3.24 1.67 4.72 4.72 0 0 0-1.17 3.4 4.18 4.18 0 0 0 3.27-1.56Z" />,
);

export const InstagramIcon = lineIcon((color) => (
  <>
    <Rect x={2} y={2} width={20} height={20} rx={5} />
    <Circle cx={12} cy={12} r={5} />
    <Circle cx={17.5} cy={6.5} r={1.5} fill={color} stroke="none" />
  </>
));

export function TwitterXIcon({ size = 24, color = '#FFFFFF' }: IconProps) {
  return (
    <Drawing size={size} grid={1227} viewBox="0 0 1200 1227" fill={color}>
      <Path
        fillRule="evenodd"
        d="M714 519 1161 0h-106L667 451 357 0H0l468 682L0 1226h106l409-476 328 476h357ZM144 80h163l748 1070H892Z"
      />
    </Drawing>
  );
}
