import { Circle, Path } from 'react-native-svg';

import { lineIcon, solidIcon } from './drawing';

export const LocationIcon = lineIcon(
  <>
    <Path d="M20 10c0 5-5.3 10-7.35 11.7a1 1 0 0 1-1.3 0C9.3 20 4 15 4 10a8 8 0 0 1 16 0Z" />
    <Circle cx={12} cy={10} r={3} />
  </>,
);

export const LocationArrowIcon = solidIcon(
  <Path d="M11.26 3.23a.8.8 0 0 1 1.48 0l6.56 16.2a.8.8 0 0 1-1.19.96l-5.66-3.88a.8.8 0 0 0-.9 0l-5.66 3.88a.8.8 0 0 1-1.19-.96Z" />,
);

export const NavigationIcon = lineIcon(
  <Path d="M4.2 11.09a.7.7 0 0 1-.12-1.32l16.56-7.34a.7.7 0 0 1 .93.93l-7.34 16.56a.7.7 0 0 1-1.32-.12l-1.61-6.59a.7.7 0 0 0-.51-.51Z" />,
);

export const GlobeIcon = lineIcon(
  <>
    <Circle cx={12} cy={12} r={10} />
    <Path d="M2 12h20M12 2a14 14 0 0 1 0 20 14 14 0 0 1 0-20Z" />
  </>,
);

export const SunIcon = lineIcon(
  <>
    <Circle cx={12} cy={12} r={5} />
    <Path d="M12 1v2M12 21v2M1 12h2M21 12h2M4.22 4.22l1.42 1.42M18.36 18.36l1.42 1.42M4.22 19.78l1.42-1.42M18.36 5.64l1.42-1.42" />
  </>,
);

const halfSun = 'M2 20h20M7 20a5 5 0 0 1 10 0M4.3 16.4l1.4.65M19.7 16.4l-1.4.65M7.2 12.9l.9 1.3M16.8 12.9l-.9 1.3';

export const SunriseIcon = lineIcon(<Path d={`${halfSun}M12 11V3M9 6l3-3 3 3`} />);
export const SunsetIcon = lineIcon(<Path d={`${halfSun}M12 3v8M9 8l3 3 3-3`} />);

const moon = <Path d="M12.1 3.3a9.1 9.1 0 1 0 8.6 8.6 6.6 6.6 0 1 1-8.6-8.6Z" />;

export const MoonIcon = lineIcon(moon);
export const CrescentIcon = solidIcon(moon);
