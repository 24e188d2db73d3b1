import { memo } from 'react';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { lineIcon } from '@/components/icons/drawing';

// The finder's own small drawings; the kit's icons serve for the rest.

/** How far down the drawing the pin's tip lies. */
export const PIN_TIP_RATIO = 0.84;

interface MapPinSvgProps {
  width: number;
  height: number;
  baseColor: string;
  borderColor?: string;
}

export const MapPinSvg = memo(function MapPinSvg({ width, height, baseColor, borderColor = '#FFFFFF' }: MapPinSvgProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 44 50">
      <Path
        d="M22 1.75a17 17 0 0 1 5 33.25c-2 1-4 4-5 7c-1-3-3-6-5-7a17 17 0 0 1 5-33.25z"
        fill={borderColor}
        stroke={borderColor}
        strokeWidth={2.5}
        strokeLinejoin="round"
      />
      <Circle cx={22} cy={18.75} r={15.5} fill={baseColor} />
      <Circle cx={22} cy={18.75} r={14.5} fill="none" stroke={borderColor} strokeWidth={1.5} />
      <G transform="translate(11.4 10) scale(0.88)">
        <Rect x={1.5} y={6} width={2.4} height={13} rx={1.2} fill={borderColor} />
        <Rect x={20.1} y={6} width={2.4} height={13} rx={1.2} fill={borderColor} />
        <Path d="M5.5 19v-5.5c0-3.6 3.6-5 6.5-7c2.9 2 6.5 3.4 6.5 7v5.5z" fill={borderColor} />
        <Path d="M10.3 19v-3a1.7 1.7 0 0 1 3.4 0v3z" fill={baseColor} />
        <Circle cx={12} cy={3.8} r={1.7} fill={borderColor} />
        <Circle cx={12.8} cy={3.2} r={1.3} fill={baseColor} />
      </G>
      <Circle cx={22} cy={47} r={3} fill={borderColor} />
      <Circle cx={22} cy={47} r={2} fill={baseColor} />
    </Svg>
  );
});

interface IconProps {
  size?: number;
  color: string;
}

export const WalkIcon = memo(function WalkIcon({ size = 14, color }: IconProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round">
      <Circle cx={13} cy={4} r={2} />
      <Path d="M9 21l2.5-6l-1.5-5l4-2l2.5 3.5l3 1M10 10l-3 2v3M13 14l3 2.5l1 4.5" />
    </Svg>
  );
});

/** Points from the user to the mosque; up is north. */
export const DirectionArrowIcon = memo(function DirectionArrowIcon({ size = 14, color, angle = 0 }: IconProps & { angle?: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <G transform={`rotate(${angle} 12 12)`}>
        <Path d="M12 2l6 9H6z" fill={color} />
        <Path d="M12 10v11" stroke={color} strokeWidth={2} strokeLinecap="round" />
      </G>
    </Svg>
  );
});

// The icons for what a mosque may have to offer.

const facility = { size: 16, color: 'currentColor', fixedWidth: 1.8 };

export const PrayerIcon = lineIcon(<Path d="M12 3v4M5.5 5.5 8 8M18.5 5.5 16 8M3 12h18M6 15a6 6 0 0 0 12 0" />, { ...facility, size: 14 });

export const PhoneIcon = lineIcon(<Path d="M4.5 3.5h4L10 8.5 7.8 10.3a12 12 0 0 0 5.9 5.9l1.8-2.2 5 1.5v4a1 1 0 0 1-1 1 16 16 0 0 1-16-16 1 1 0 0 1 1-1z" />, {
  ...facility,
  size: 20,
  fixedWidth: 2,
});

export const WudhuIcon = lineIcon(<Path d="M12 3c3.5 4.2 6.5 7.7 6.5 11.5a6.5 6.5 0 0 1-13 0C5.5 10.7 8.5 7.2 12 3z" />, facility);

export const ParkingIcon = lineIcon(
  <>
    <Rect x={3} y={3} width={18} height={18} rx={4} />
    <Path d="M9.5 17V7H13a3 3 0 0 1 0 6H9.5" />
  </>,
  facility,
);

export const AccessibleIcon = lineIcon(
  <>
    <Circle cx={10} cy={3.8} r={1.8} />
    <Path d="M10 7v8h6.5l2.5 5.5h2M10 10h5.5" />
    <Circle cx={9} cy={16.5} r={5.2} strokeWidth={1.5} />
  </>,
  facility,
);

export const AcIcon = lineIcon(
  <>
    <Path d="M3 10a11.5 11.5 0 0 1 18 0" strokeWidth={1.5} />
    <Path d="M7 13a6.5 6.5 0 0 1 10 0M12 15v5" />
  </>,
  facility,
);
