import { Circle, Path, Rect } from 'react-native-svg';

import { lineIcon, solidIcon } from './drawing';

export const PlayIcon = solidIcon(
  <Path d="M6.5 5.28A1.5 1.5 0 0 1 8.79 4l10.93 6.72a1.5 1.5 0 0 1 0 2.56L8.79 20a1.5 1.5 0 0 1-2.29-1.28Z" />,
);

export const PauseIcon = lineIcon((color) => (
  <>
    <Rect x={6} y={4} width={4} height={16} rx={1} fill={color} />
    <Rect x={14} y={4} width={4} height={16} rx={1} fill={color} />
  </>
));

export const StopIcon = lineIcon(<Rect x={6} y={6} width={12} height={12} rx={2} />);

export const RepeatIcon = lineIcon(
  <Path d="m17 2 4 4-4 4M3 11v-1a4 4 0 0 1 4-4h14M7 22l-4-4 4-4M21 13v1a4 4 0 0 1-4 4H3" />,
);

export const MusicIcon = lineIcon(
  <>
    <Path d="M9 18V5.5L21 3v13" />
    <Circle cx={6} cy={18} r={3} />
    <Circle cx={18} cy={16} r={3} />
  </>,
);

const speaker = 'M11 5 6.5 9H3a1 1 0 0 0-1 1v4a1 1 0 0 0 1 1h3.5l4.5 4Z';

export const VolumeIcon = lineIcon(
  <Path d={`${speaker}M15 8.5a5 5 0 0 1 0 7M18 5.5a9.2 9.2 0 0 1 0 13`} />,
);
export const VolumeOffIcon = lineIcon(<Path d={`${speaker}m5 4 6 6m0-6-6 6`} />);

export const MicrophoneIcon = lineIcon(
  <>
    <Rect x={9} y={2} width={6} height={11} rx={3} />
    <Path d="M5 10v1a7 7 0 0 0 14 0v-1M12 18v4M8 22h8" />
  </>,
);

export const ReciterIcon = lineIcon(
  <>
    <Rect x={9} y={1} width={6} height={14} rx={3} />
    <Path d="M5 10v2a7 7 0 0 0 14 0v-2M12 19v4M8 23h8" />
  </>,
);
