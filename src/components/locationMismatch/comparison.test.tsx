import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { labels, system, tint } from '@/theme/tokens';
import { PrayerTimeComparison } from './PrayerTimeComparison';
import { toDative } from '@/i18n/dative';

const row = (time: string) => [{ name: 'Yatsı', time }];
const draw = (there: string | null, here: string | null) =>
  render(
    <PrayerTimeComparison
      gpsPrayerTimes={there ? row(there) : null}
      manualPrayerTimes={here ? row(here) : null}
      gpsCity="İzmir"
      manualCity="Ankara"
      isLoadingGpsTimes={false}
      scheme="light"
    />,
    { wrapper: ThemeProvider },
  );

it.each([
  ['05:50', '05:38', '+12 min', tint.tintSecondary],
  ['12:41', '12:44', '-3 min', labels.labelSecondary],
  ['12:41', '12:41', '=', labels.labelSecondary],
  ['00:10', '23:50', '+20 min', system.systemRed],
  ['23:50', '00:10', '-20 min', system.systemRed],
  [null, '12:41', '-', labels.labelSecondary],
])('compares %s there with %s here: %s', async (there, here, difference, color) => {
  await draw(there, here);
  expect(StyleSheet.flatten(screen.getByText(difference).props.style).color).toBe(color.light);
});

it('draws nothing without any times', async () => {
  await draw(null, null);
  expect(screen.toJSON()).toBeNull();
});

it.each(["Ankara'ya", "İstanbul'a", "İzmir'e", "Kadıköy'e", "Rize'ye", "Iğdır'a", "Muğla'ya", "Ağrı'ya", "New York'a"])('writes %s', (expected) => {
  expect(toDative(expected.split("'")[0]!)).toBe(expected);
});
