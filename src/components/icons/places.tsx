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

const halfSun = 'M2 20h20M7 20a5 5 0 0 1 10 0M3.3 16.15l1.6.7M20.7 16.15l-1.6.7M6.85 12.05l.95 1.45M17.15 12.05l-.95 1.45';

export const SunriseIcon = lineIcon(<Path d={`${halfSun}M12 11V3M9 6l3-3 3 3`} />);
export const SunsetIcon = lineIcon(<Path d={`${halfSun}M12 3v8M9 8l3 3 3-3`} />);

const moon = <Path d="M11.72 2.71a9.1 9.1 0 1 0 9.57 9.57 7.2 7.2 0 1 1-9.57-9.57Z" />;

export const MoonIcon = lineIcon(moon);
export const CrescentIcon = solidIcon(moon);
