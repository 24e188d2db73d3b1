import { Circle, Path, Rect } from 'react-native-svg';

import { lineIcon } from './drawing';

const book =
  'M20 17V3a1 1 0 0 0-1-1H6.5A2.5 2.5 0 0 0 4 4.5v15A2.5 2.5 0 0 1 6.5 17H20v4a1 1 0 0 1-1 1H6.5A2.5 2.5 0 0 1 4 19.5';

export const BookIcon = lineIcon(<Path d={book} />);

export const TefsirIcon = lineIcon((color) => (
  <>
    <Path d={`${book}M8 6h8M8 9.5h8M8 13h3`} />
    <Circle cx={15} cy={13} r={2} fill={color} stroke="none" />
  </>
));

export const MushafIcon = lineIcon(
  <Path d="M12 8a4 4 0 0 0-4-4H3a1 1 0 0 0-1 1v12a1 1 0 0 0 1 1h6a3 3 0 0 1 3 3 3 3 0 0 1 3-3h6a1 1 0 0 0 1-1V5a1 1 0 0 0-1-1h-5a4 4 0 0 0-4 4Zm0 0v13" />,
);

export const BookmarkIcon = lineIcon(
  <Path d="M19 21V5a2 2 0 0 0-2-2H7a2 2 0 0 0-2 2v16l7-5Z" />,
);

const page =
  'M14 2H6a2 2 0 0 0-2 2v16a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2V8ZM14 2v4a2 2 0 0 0 2 2h4';

export const PageIcon = lineIcon(<Path d={page} />);
export const NoteIcon = lineIcon(<Path d={`${page}M8 13h8M8 17h5`} />);

export const ScrollIcon = lineIcon(
  <Path d="M19 16.5v-11A2.5 2.5 0 0 0 16.5 3H5a2.5 2.5 0 0 0-2.5 2.5V8h5M5 3a2.5 2.5 0 0 1 2.5 2.5v13A2.5 2.5 0 0 0 10 21h9.5a2.5 2.5 0 0 0 2.5-2.5v-2h-9.5v2A2.5 2.5 0 0 1 10 21" />,
);

export const ScrollModeIcon = lineIcon(<Path d="M4 6h16M4 10h16M4 14h16M4 18h16" />);

export const VerseModeIcon = lineIcon((color) => (
  <>
    <Path d="M8 6h13M8 12h13M8 18h13" />
    {[6, 12, 18].map((cy) => (
      <Circle key={cy} cx={4} cy={cy} r={1.5} fill={color} stroke="none" />
    ))}
  </>
));

export const CollectionIcon = lineIcon(
  [3, 14].flatMap((y) =>
    [3, 14].map((x) => <Rect key={`${x} ${y}`} x={x} y={y} width={7} height={7} rx={1} />),
  ),
);

const letterT = 'M3 7V4h13v3M9.5 4v16M7 20h5';

export const FontSizeDownIcon = lineIcon(<Path d={`${letterT}M16 17h6`} />);
export const FontSizeUpIcon = lineIcon(<Path d={`${letterT}M16 17h6M19 14v6`} />);

export const TranslationIcon = lineIcon(
  <Path d="M2 5h11M7.5 2.5V5M3.5 9h8M11 5 3 15M13.5 11l4.25 10L22 11M15 14.5h5.5" />,
);

export const TransliterationIcon = lineIcon(
  <Path d="M2 5h11M7.5 2.5V5M11 5c-.8 4.2-3.6 7.6-8 9.5M4 5c.8 4.2 3.6 7.6 8 9.5M14 21l2.5-10M19.5 21 22 11M15.2 16.5h5.4" />,
);

/** A mouth: where each letter is formed. */
export const TajweedIcon = lineIcon((color) => (
  <>
    <Circle cx={12} cy={12} r={10} />
    <Path d="M6 11c2-3.2 4.5-3.8 6-2.6 1.5-1.2 4-.6 6 2.6M6 11c3.5 6.5 8.5 6.5 12 0" />
    <Circle cx={6} cy={11} r={1.4} fill={color} stroke="none" />
    <Circle cx={18} cy={11} r={1.4} fill={color} stroke="none" />
  </>
));

export const HatimIcon = lineIcon(
  <>
    <Circle cx={12} cy={12} r={10} />
    <Path d="M12 6v6l4 2M16 16l2 2" />
  </>,
);
