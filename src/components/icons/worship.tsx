import { useId } from 'react';
import { Circle, Ellipse, Path, Rect } from 'react-native-svg';

import { Drawing, Gradient, type IconProps, lineIcon, solidIcon } from './drawing';

/** Two minarets and a domed hall. */
const mosque = (
  <>
    <Rect x={1.5} y={7} width={2.2} height={14} rx={0.6} />
    <Path d="M1.5 7Q2.6 4 3.7 7Z" />
    <Rect x={20.3} y={7} width={2.2} height={14} rx={0.6} />
    <Path d="M20.3 7q1.1-3 2.2 0Z" />
    <Path fillRule="evenodd" d="M5 21v-7Q12 3 19 14v7ZM9.5 21h5v-3.5Q12 14 9.5 17.5Z" />
  </>
);

export const MosqueIcon = solidIcon(
  <>
    {mosque}
    <Circle cx={12} cy={5} r={1} />
  </>,
);

export function MosqueGradientIcon({ size = 48 }: IconProps) {
  const gradient = useId();
  return (
    <Drawing size={size} grid={24} fill={`url(#${gradient})`}>
      <Gradient id={gradient} colors={['#009688', '#4DB6AC']} />
      {mosque}
      <Circle cx={12} cy={5} r={1} fill="#F0A500" />
    </Drawing>
  );
}

export const KaabaIcon = lineIcon(
  (color) => (
    <>
      <Rect x={4} y={5} width={16} height={14} rx={1} />
      <Path d="M4 9h16M12 5v4" />
      <Circle cx={12} cy={14} r={2} fill={color} />
    </>
  ),
  { fixedWidth: 1.5 },
);

export const DuaIcon = lineIcon((color) => (
  <>
    <Circle cx={12} cy={2.75} r={1} fill={color} />
    <Path d="M5.5 13a6.5 6.5 0 0 1 13 0M7.5 13v8M12 13v8M16.5 13v8" />
    <Rect x={3} y={13} width={18} height={8} rx={2} />
  </>
));

export const HandsIcon = lineIcon(
  <Path d="M6.5 11V8.5a5.5 5.5 0 0 1 11 0V11M3.5 11h17l-3 10h-11ZM12 11v4" />,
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

const beads = [0, 45, 90, 135, 180, 225, 270, 315].map((degrees) => {
  const angle = (degrees * Math.PI) / 180;
  return <Circle key={degrees} cx={12 + 8 * Math.cos(angle)} cy={12 + 8 * Math.sin(angle)} r={2} />;
});

export const TasbihIcon = lineIcon(beads);
