import { useId } from 'react';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { Drawing, Gradient, lineIcon, solidIcon } from '@/components/icons/drawing';

export const ScopeIcon = lineIcon(<Path d="M4 9V6a2 2 0 0 1 2-2h3M15 4h3a2 2 0 0 1 2 2v3M20 15v3a2 2 0 0 1-2 2h-3M9 20H6a2 2 0 0 1-2-2v-3" />, { fixedWidth: 2 });

export const MyLocationIcon = solidIcon(<Path d="M12 2.5L19.5 20.2 12 16.6 4.5 20.2Z" />);

const GOLD = '#C9A44E';

/** A pin whose tip stands on the Kaaba. */
export function KaabaPinView({ isDark }: { isDark: boolean }) {
  const id = useId();
  const body = isDark ? '#3A3A3C' : '#FFFFFF';
  return (
    <Svg width={48} height={54} viewBox="0 0 44 50">
      <Gradient id={id} colors={['#F5D380', GOLD]} down />
      <Circle cx={22} cy={45} r={3.5} fill={body} />
      <Circle cx={22} cy={45} r={1.6} fill={GOLD} />
      <Path d="M22 42C17 35.5 5 29.5 5 18.75a17 17 0 0 1 34 0C39 29.5 27 35.5 22 42Z" fill={body} stroke={body} strokeLinejoin="round" />
      <Circle cx={22} cy={18.75} r={13.5} fill={`url(#${id})`} />
      <Rect x={15} y={12} width={14} height={14} rx={1} fill={body} />
      <Rect x={15} y={15} width={14} height={2.2} fill={GOLD} />
      <Rect x={23.5} y={19.5} width={3} height={6.5} fill={GOLD} />
    </Svg>
  );
}

interface UserLocationMarkerProps {
  isDark: boolean;
  isAligned: boolean;
  heading?: number;
}

/** The user's dot and where they look, as a drawing. The map itself takes pictures, which it can turn. */
export function UserLocationMarker({ isDark, isAligned, heading = 0 }: UserLocationMarkerProps) {
  const color = isAligned ? '#34C759' : '#007AFF';
  const opacity = isDark ? 0.24 : 0.16;
  return (
    <Drawing size={100} grid={100}>
      <G transform={`rotate(${heading} 50 50)`} fill={color} fillOpacity={opacity}>
        <Path d="M50 50 26 8.4a48 48 0 0 1 48 0z" />
        <Path d="M50 50 38.4 18a34 34 0 0 1 23.2 0z" />
      </G>
      <Circle cx={50} cy={50} r={16} fill={color} fillOpacity={opacity} />
      <Circle cx={50} cy={50} r={10} fill={color} />
      <Circle cx={50} cy={50} r={4} fill="#FFFFFF" />
    </Drawing>
  );
}

export const CompactCompassIcon = lineIcon((color) => (
  <>
    <Circle cx={12} cy={12} r={10} />
    <G stroke="none">
      <Path d="M12 4.5 15 12H9z" fill="#EF4444" />
      <Path d="M12 19.5 9 12h6z" fill={color} fillOpacity={0.4} />
      <Circle cx={12} cy={12} r={1.5} fill={color} />
    </G>
  </>
));
