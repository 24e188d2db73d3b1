import { useId } from 'react';
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

import { Drawing, Gradient, type IconProps, lineIcon, solidIcon } from './drawing';

/** Two minarets and a domed hall. */
const MOSQUE =
  'M1.5 7q1.1-3 2.2 0v13.4a.6.6 0 0 1-.6.6h-1a.6.6 0 0 1-.6-.6ZM20.3 7q1.1-3 2.2 0v13.4a.6.6 0 0 1-.6.6h-1a.6.6 0 0 1-.6-.6ZM5 21v-7Q12 3 19 14v7ZM9.5 21h5v-3.5Q12 14 9.5 17.5Z';
const FINIAL = 'M11 5a1 1 0 0 1 2 0 1 1 0 0 1-2 0Z';

export const MosqueIcon = solidIcon(<Path fillRule="evenodd" d={MOSQUE + FINIAL} />);

export function MosqueGradientIcon({ size = 48 }: IconProps) {
  const gradient = useId();
  return (
    <Drawing size={size} grid={24} fill={`url(#${gradient})`}>
      <Gradient id={gradient} colors={['#009688', '#4DB6AC']} />
      <Path fillRule="evenodd" d={MOSQUE} />
      <Path d={FINIAL} fill="#F0A500" />
    </Drawing>
  );
}

// Seen from the corner with the stone: from the front it would be any box, or a camera.
export const KaabaIcon = lineIcon(
  (color) => (
    <>
      <Path d="m4 6.6 8-1.6 8 1.6v10.6L12 19l-8-1.8ZM4 6.6l8 1.6 8-1.6M4 8.9l8 1.6 8-1.6M12 8.2v2.3" />
      <Circle cx={12} cy={14.75} r={2} fill={color} />
    </>
  ),
  { fixedWidth: 1.5 },
);

export const DuaIcon = lineIcon((color) => (
  <>
    <Circle cx={12} cy={2.2} r={1} fill={color} />
    <Path d="M5 12.5c0-3.6 4-4.5 7-7 3 2.5 7 3.4 7 7M7.5 12.5V21M12 12.5V21M16.5 12.5V21" />
    <Rect x={3} y={12.5} width={18} height={8.5} rx={1.5} />
  </>
));

/** Two open hands, side by side. */
export const HandsIcon = lineIcon(
  <Path d="M8.5 6.25a3.5 3.5 0 0 1 7 0M12 16.5v-5.2c0-1.4-.5-2.3-1.5-2.3s-1.5.9-1.6 2.3L5.3 9.6a1.4 1.4 0 0 0-1.9 1.9L7 19.3A3 3 0 0 0 9.7 21h4.6a3 3 0 0 0 2.7-1.7l3.6-7.8a1.4 1.4 0 0 0-1.9-1.9l-3.6 1.7c-.1-1.4-.6-2.3-1.6-2.3s-1.5.9-1.5 2.3" />,
);

export const SecdeIcon = lineIcon(
  <>
    <Path d="M6 10.5a6 6 0 0 1 12 0ZM12 10.5V15" />
    <Ellipse cx={12} cy={18} rx={9} ry={3} />
  </>,
);

export const PrayIcon = lineIcon(
  <Path d="M12 2v4M12 18v4M2 12h4M18 12h4M4.93 4.93l2.83 2.83M16.24 16.24l2.83 2.83M4.93 19.07l2.83-2.83M16.24 7.76l2.83-2.83" />,
);

// One bead and the thread to the next, eight times round.
export const TasbihIcon = lineIcon(
  [0, 45, 90, 135, 180, 225, 270, 315].map((degrees) => (
    <G key={degrees} transform={`rotate(${degrees} 12 12)`}>
      <Circle cx={20} cy={12} r={2} />
      <Path d="m19.75 14-.86 2.07" />
    </G>
  )),
);
