import { useId } from 'react';
import { Circle, Path } from 'react-native-svg';

import { Drawing, Gradient, type IconProps, solidIcon } from './drawing';

const round = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

export function PaletteIcon({ size = 40 }: IconProps) {
  const gradient = useId();
  return (
    <Drawing size={size} grid={40}>
      <Gradient id={gradient} colors={['#009688', '#4DB6AC', '#E8E855']} />
      <Path
        d="M36 20a16 16 0 1 0-16 16c1.9 0 2.9-1.5 1.9-3-.6-.8-.9-1.4-.9-2 0-1 .8-1.66 1.8-1.66H26c5.6 0 10-3.74 10-9.34Z"
        stroke={`url(#${gradient})`}
        strokeWidth={2}
      />
      <Circle cx={12} cy={18} r={3} fill="#F97316" />
      <Circle cx={18} cy={12} r={3} fill="#FBBF24" />
      <Circle cx={26} cy={12} r={3} fill="#10B981" />
      <Circle cx={30} cy={18} r={3} fill="#3B82F6" />
    </Drawing>
  );
}

export function LocationPinGradientIcon({ size = 44 }: IconProps) {
  const gradient = useId();
  return (
    <Drawing size={size} grid={44}>
      <Gradient id={gradient} colors={['#00D4AA', '#009688']} down />
      <Path
        d="M22 40C15 33.5 8 26.5 8 18a14 14 0 0 1 28 0c0 8.5-7 15.5-14 22Z"
        stroke={`url(#${gradient})`}
        strokeWidth={2}
        {...round}
      />
      <Circle cx={22} cy={18} r={6} fill="#10B981" fillOpacity={0.8} />
      <Circle cx={22} cy={18} r={3} fill="#FFFFFF" fillOpacity={0.9} />
    </Drawing>
  );
}

export function BellNotificationIcon({ size = 48 }: IconProps) {
  const gradient = useId();
  return (
    <Drawing size={size} grid={48}>
      <Gradient id={gradient} colors={['#E8E855', '#D4C84A']} down />
      <Path
        d="M24 4v2M12 36c1.3-2 2-4.5 2-8v-6a10 10 0 0 1 20 0v6c0 3.5.7 6 2 8ZM18 36c0 2.3 2.7 4 6 4s6-1.7 6-4"
        stroke={`url(#${gradient})`}
        strokeWidth={2}
        {...round}
      />
      <Circle cx={32} cy={12} r={6} fill="#EF4444" />
    </Drawing>
  );
}

export function SunGradientIcon({ size = 32 }: IconProps) {
  return (
    <Drawing size={size} grid={32}>
      <Circle cx={16} cy={16} r={6} fill="#FFD700" />
      <Path
        d="M16 2v4M16 26v4M2 16h4M26 16h4M5.9 5.9l2.8 2.8M23.3 23.3l2.8 2.8M5.9 26.1l2.8-2.8M23.3 8.7l2.8-2.8"
        stroke="#FFD700"
        strokeWidth={2}
        {...round}
      />
    </Drawing>
  );
}

/** The dark disc that cuts the crescent is opaque: made for a "#0D1B2A" background. */
export function MoonCrescentIcon({ size = 28, color = '#FFFACD' }: IconProps) {
  return (
    <Drawing size={size} grid={28}>
      <Circle cx={14} cy={14} r={10} fill={color} />
      <Circle cx={18} cy={12} r={8} fill="#0D1B2A" />
    </Drawing>
  );
}

export function CompassIcon({ size = 48, color = '#FFFFFF' }: IconProps) {
  return (
    <Drawing size={size} grid={48}>
      <Circle cx={24} cy={24} r={20} stroke={color} strokeWidth={2} strokeOpacity={0.8} />
      <Circle cx={24} cy={24} r={16} stroke={color} strokeWidth={1} strokeOpacity={0.3} />
      <Path d="m24 12 2 12-2 4-2-4Z" fill="#EF4444" />
      <Path d="m24 36-2-12 2-4 2 4Z" fill={color} fillOpacity={0.8} />
      <Circle cx={24} cy={24} r={3} fill={color} />
    </Drawing>
  );
}

export function GearIcon({ size = 44, color = 'rgba(255,255,255,0.9)' }: IconProps) {
  return (
    <Drawing size={size} grid={44}>
      <Circle cx={22} cy={22} r={6.5} stroke={color} strokeWidth={3} />
      <Path
        d="M18.95 9.15a1.5 1.5 0 0 0 .76-1.18l.18-2.17a2 2 0 0 1 2-1.83h4.92a2 2 0 0 1 2 1.83l.18 2.17a1.5 1.5 0 0 0 .76 1.18l3.42 1.91a1.5 1.5 0 0 0 1.36.06l2.17-.99a2 2 0 0 1 2.54.79l2.41 4.04a2 2 0 0 1-.6 2.69l-1.84 1.23a1.5 1.5 0 0 0-.66 1.25v3.74a1.5 1.5 0 0 0 .66 1.25l1.84 1.23a2 2 0 0 1 .6 2.69l-2.41 4.04a2 2 0 0 1-2.54.79l-2.17-.99a1.5 1.5 0 0 0-1.36.06l-3.42 1.91a1.5 1.5 0 0 0-.76 1.18l-.18 2.17a2 2 0 0 1-2 1.83h-4.92a2 2 0 0 1-2-1.83l-.18-2.17a1.5 1.5 0 0 0-.76-1.18l-3.42-1.91a1.5 1.5 0 0 0-1.36-.06l-2.17.99a2 2 0 0 1-2.54-.79l-2.41-4.04a2 2 0 0 1 .6-2.69l1.84-1.23a1.5 1.5 0 0 0 .66-1.25v-3.74a1.5 1.5 0 0 0-.66-1.25l-1.84-1.23a2 2 0 0 1-.6-2.69l2.41-4.04a2 2 0 0 1 2.54-.79l2.17.99a1.5 1.5 0 0 0 1.36-.06Z"
        stroke={color}
        strokeWidth={2}
        {...round}
      />
    </Drawing>
  );
}

export const AnimatedSparkleIcon = solidIcon(<Path d="m8 1 1 5 5 1-5 1-1 5-1-5-5-1 5-1Z" />, {
  grid: 16,
  size: 16,
  color: '#E8E855',
});

export function LightbulbIcon({ size = 20, color = '#FBBF24' }: IconProps) {
  return (
    <Drawing size={size} grid={24} stroke={color} strokeWidth={1.5} {...round}>
      <Path d="M8 14.75a7 7 0 1 1 8 0V17a1 1 0 0 1-1 1H9a1 1 0 0 1-1-1Z" />
      <Path d="M12 6v3M10 8l2 2 2-2" strokeWidth={1} strokeOpacity={0.5} />
      <Path d="M9 21h6M10 18v3M14 18v3" />
    </Drawing>
  );
}
