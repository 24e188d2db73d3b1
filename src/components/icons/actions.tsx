import { Circle, Path, Rect } from 'react-native-svg';

import { lineIcon, solidIcon } from './drawing';

const bold = { strokeWidth: 2 };

// Left and right are the screen's own: an arrow that follows the reading direction is the caller's choice.
export const ChevronLeftIcon = lineIcon(<Path d="m15 18-6-6 6-6" />, bold);
export const ChevronRightIcon = lineIcon(<Path d="m9 18 6-6-6-6" />, bold);
export const ChevronDownIcon = lineIcon(<Path d="m6 9 6 6 6-6" />, bold);
export const ArrowRightIcon = lineIcon(<Path d="M4 10h12m-5-5 5 5-5 5" />, {
  grid: 20,
  size: 20,
  fixedWidth: 2,
});

export const PlusIcon = lineIcon(<Path d="M12 5v14M5 12h14" />, bold);
export const CheckIcon = lineIcon(<Path d="m4 12 5 5L20 6" />, bold);
export const CloseIcon = lineIcon(<Path d="m6 6 12 12M18 6 6 18" />, bold);
export const XIcon = CloseIcon;

export const SearchIcon = lineIcon(
  <>
    <Circle cx={11} cy={11} r={8} />
    <Path d="M16.65 16.65 21 21" />
  </>,
  bold,
);

export const RefreshIcon = lineIcon(
  <Path d="M18 18.5a8.5 8.5 0 1 1 1.9-9.2m0-5.5v5.5h-5.5" />,
  bold,
);

export const MoreHorizontalIcon = lineIcon((color) =>
  [5, 12, 19].map((cx) => <Circle key={cx} cx={cx} cy={12} r={1} fill={color} />),
);
export const MoreVerticalIcon = solidIcon(
  [5, 12, 19].map((cy) => <Circle key={cy} cx={12} cy={cy} r={1.5} />),
);

export const CopyIcon = lineIcon(
  <>
    <Rect x={9} y={9} width={13} height={13} rx={2} />
    <Path d="M5 15H4a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2h9a2 2 0 0 1 2 2v1" />
  </>,
);

export const ShareIcon = lineIcon(
  <>
    <Circle cx={18} cy={5} r={3} />
    <Circle cx={6} cy={12} r={3} />
    <Circle cx={18} cy={19} r={3} />
    <Path d="m8.59 10.49 6.82-3.98M8.59 13.51l6.82 3.98" />
  </>,
);

export const EditIcon = lineIcon(
  <>
    <Path d="M12 4H5a2 2 0 0 0-2 2v13a2 2 0 0 0 2 2h13a2 2 0 0 0 2-2v-7" />
    <Path d="M18.25 2.75a2.12 2.12 0 0 1 3 3L12.5 14.5l-4 1 1-4Z" />
  </>,
);

export const TrashIcon = lineIcon(
  <>
    <Path d="M3 6h18M8 6V4a2 2 0 0 1 2-2h4a2 2 0 0 1 2 2v2" />
    <Path d="M5 6v14a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V6M10 11v6M14 11v6" />
  </>,
);

export const DownloadIcon = lineIcon(
  <Path d="M12 3v12m-5-5 5 5 5-5M3 15v4a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2v-4" />,
);

export const ExternalLinkIcon = lineIcon(
  <Path d="M12 5H5a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-7M15 3h6v6M21 3 11 13" />,
);

export const LogoutIcon = lineIcon(
  <Path d="M9 21H5a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2h4M9 12h12m-5-5 5 5-5 5" />,
);

export const FilterIcon = lineIcon(
  <Path d="M20.67 3a.8.8 0 0 1 .61 1.32l-7.09 8.36a.8.8 0 0 0-.19.51v6.92a.8.8 0 0 1-1.16.71l-2.4-1.2a.8.8 0 0 1-.44-.71v-5.72a.8.8 0 0 0-.19-.51L2.72 4.32A.8.8 0 0 1 3.33 3Z" />,
);
