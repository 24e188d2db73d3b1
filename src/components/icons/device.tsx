import { Circle, Ellipse, Path, Rect } from 'react-native-svg';

import { lineIcon } from './drawing';

export const SettingsIcon = lineIcon(
  <>
    <Path d="M9.3 5.2a.9.9 0 0 0 .45-.71l.09-1.16a1.2 1.2 0 0 1 1.19-1.11h1.94a1.2 1.2 0 0 1 1.19 1.11l.09 1.16a.9.9 0 0 0 .45.71l1.84 1.06a.9.9 0 0 0 .84.03l1.05-.5a1.2 1.2 0 0 1 1.56.48l.96 1.68a1.2 1.2 0 0 1-.36 1.59l-.96.65a.9.9 0 0 0-.39.75v2.12a.9.9 0 0 0 .39.75l.96.65a1.2 1.2 0 0 1 .36 1.59l-.96 1.68a1.2 1.2 0 0 1-1.56.48l-1.05-.5a.9.9 0 0 0-.84.03L14.7 18.8a.9.9 0 0 0-.45.71l-.09 1.16a1.2 1.2 0 0 1-1.19 1.11h-1.94a1.2 1.2 0 0 1-1.19-1.11l-.09-1.16a.9.9 0 0 0-.45-.71l-1.84-1.06a.9.9 0 0 0-.84-.03l-1.05.5a1.2 1.2 0 0 1-1.56-.48l-.96-1.68a1.2 1.2 0 0 1 .36-1.59l.96-.65a.9.9 0 0 0 .39-.75v-2.12a.9.9 0 0 0-.39-.75l-.96-.65a1.2 1.2 0 0 1-.36-1.59l.96-1.68a1.2 1.2 0 0 1 1.56-.48l1.05.5a.9.9 0 0 0 .84-.03Z" />
    <Circle cx={12} cy={12} r={3} />
  </>,
);

export const UserIcon = lineIcon(<Path d="M8 7a4 4 0 0 1 8 0 4 4 0 0 1-8 0ZM4 21a8 7 0 0 1 16 0" />);

export const MailIcon = lineIcon(
  <>
    <Rect x={2} y={4} width={20} height={16} rx={2} />
    <Path d="m2.6 5.4 8.15 6.7a2 2 0 0 0 2.5 0l8.15-6.7" />
  </>,
);

export const LockIcon = lineIcon(
  <>
    <Rect x={3} y={11} width={18} height={11} rx={2} />
    <Path d="M7 11V7a5 5 0 0 1 10 0v4" />
  </>,
);

export const ShieldIcon = lineIcon(
  <Path d="M11.3 2.25a2 2 0 0 1 1.4 0l6.65 2.5A1 1 0 0 1 20 5.7v5.8c0 5-3.3 8.6-8 10.5-4.7-1.9-8-5.5-8-10.5V5.7a1 1 0 0 1 .65-.95Z" />,
);

export const SmartphoneIcon = lineIcon(
  <>
    <Rect x={5} y={2} width={14} height={20} rx={2} />
    <Path d="M12 18h.01" />
  </>,
);

export const VibrateIcon = lineIcon(
  <>
    <Rect x={8} y={4} width={8} height={16} rx={2} />
    <Path d="M5 9.5v5M2 7.5v9M19 9.5v5M22 7.5v9" />
  </>,
);

export const DatabaseIcon = lineIcon(
  <>
    <Ellipse cx={12} cy={5} rx={9} ry={3} />
    <Path d="M3 5v14c0 1.66 4.03 3 9 3s9-1.34 9-3V5M3 9.7c0 1.66 4.03 3 9 3s9-1.34 9-3M3 14.4c0 1.66 4.03 3 9 3s9-1.34 9-3" />
  </>,
);

export const CodeIcon = lineIcon(<Path d="m8 6-6 6 6 6M16 6l6 6-6 6" />);

const cloud = 'M7 19a5 5 0 0 1-.5-9.97 6.5 6.5 0 0 1 12.35 1.6A4.25 4.25 0 0 1 17.75 19Z';

export const CloudIcon = lineIcon(<Path d={cloud} />);
export const CloudUploadIcon = lineIcon(<Path d={`${cloud}M12 19v-7m-3 3 3-3 3 3`} />);
