import { Circle, Path } from 'react-native-svg';

import { lineIcon, solidIcon } from './drawing';

const ring = <Circle cx={12} cy={12} r={10} />;

// A line this short is drawn as a dot by its round ends, exactly as wide as the other lines.
const dot = (x: number, y: number) => `M${x} ${y}h.01`;

export const InfoIcon = lineIcon(
  <>
    {ring}
    <Path d={`M12 16v-4${dot(12, 8)}`} />
  </>,
);

export const HelpIcon = lineIcon(
  <>
    {ring}
    <Path d={`M9.1 9.2a2.95 2.95 0 1 1 4.5 2.5c-1 .65-1.6 1.2-1.6 2.1${dot(12, 17)}`} />
  </>,
);

export const AlertTriangleIcon = lineIcon(
  <Path
    d={`M10.27 4.42a2 2 0 0 1 3.46 0l7.7 13.58a2 2 0 0 1-1.73 3H4.3a2 2 0 0 1-1.73-3ZM12 9v4${dot(12, 17)}`}
  />,
);

export const CheckmarkCircleIcon = lineIcon(
  <>
    {ring}
    <Path d="m8 12 3 3 5-6" />
  </>,
  { color: '#10B981', fixedWidth: 2 },
);

export const BellIcon = lineIcon(
  <Path d="M18 9A6 6 0 0 0 6 9c0 3.4-.9 5.6-2.3 7.3a1 1 0 0 0 .8 1.7h15a1 1 0 0 0 .8-1.7C18.9 14.6 18 12.4 18 9ZM9.8 21a2.6 2.6 0 0 0 4.4 0" />,
);

export const ClockIcon = lineIcon(
  <>
    {ring}
    <Path d="M12 6v6l4 2" />
  </>,
);
export const HistoryIcon = ClockIcon;

export const TargetIcon = lineIcon(
  <>
    {ring}
    <Circle cx={12} cy={12} r={6} />
    <Circle cx={12} cy={12} r={2} />
  </>,
);
export const DailyGoalIcon = TargetIcon;

export const BarChartIcon = lineIcon(<Path d="M6 20v-6M12 20V10M18 20V4" />);

export const TrophyIcon = lineIcon(
  <Path d="M7 3h10v7a5 5 0 0 1-10 0ZM7 5H4a1 1 0 0 0-1 1v.5A3.5 3.5 0 0 0 6.5 10H7M17 5h3a1 1 0 0 1 1 1v.5a3.5 3.5 0 0 1-3.5 3.5H17M12 15v6M7 21h10" />,
);

const star = (
  <Path d="M11.36 3.17a.7.7 0 0 1 1.28 0l2.42 5.52 6 .59a.7.7 0 0 1 .39 1.22l-4.5 4.01 1.29 5.89a.7.7 0 0 1-1.04.75L12 18.1l-5.2 3.05a.7.7 0 0 1-1.04-.75l1.29-5.89-4.5-4.01a.7.7 0 0 1 .39-1.22l6-.59Z" />
);

export const StarIcon = lineIcon(star);
export const StarRatingIcon = StarIcon;
export const StarFilledIcon = solidIcon(star, { color: '#E8E855', outline: 1 });

const heart = (
  <Path d="M12 20.75C9 18.6 2.25 14.2 2.25 8.6a5.1 5.1 0 0 1 5.1-5.1c1.9 0 3.6 1 4.65 2.6 1.05-1.6 2.75-2.6 4.65-2.6a5.1 5.1 0 0 1 5.1 5.1c0 5.6-6.75 10-9.75 12.15Z" />
);

export const HeartIcon = lineIcon(heart);
export const HeartFilledIcon = solidIcon(heart, { color: '#EF4444', outline: 1 });

export const SparkleIcon = solidIcon(
  <Path d="M12 0c.9 7.4 4.6 11.1 12 12-7.4.9-11.1 4.6-12 12-.9-7.4-4.6-11.1-12-12 7.4-.9 11.1-4.6 12-12Z" />,
);

export const FireIcon = solidIcon(
  <Path d="M13 1.5c.4 3.8 3.7 5.8 5.4 9.2 2.6 5.4-.6 11.8-6.4 11.8S3.4 17.9 4.4 13.2c.4-2 1.4-3.7 2.6-5 .2 2 .9 3.4 2.3 4.1C8.6 8.1 9.9 4 13 1.5Z" />,
);

export const ZapIcon = lineIcon(
  <Path d="M14.3 3.02a.8.8 0 0 0-1.38-.7L3.58 12.77a.8.8 0 0 0 .6 1.33h6a.8.8 0 0 1 .78.97L9.63 21.3a.8.8 0 0 0 1.38.7l9.34-10.45a.8.8 0 0 0-.6-1.33h-6a.8.8 0 0 1-.78-.97Z" />,
);
