import { render, screen } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { RamazanWidget } from './RamazanWidget';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@/contexts/ThemeContext', () => ({ useThemeMode: () => ({ colorScheme: 'light', isLight: true }) }));

// A screen reader hears the card's label alone: its texts are hidden.
const SEEN = { includeHiddenElements: true };

test.each([
  [true, 'Ramadan day 3, Time to Iftar, 7 hours 0 minutes remaining, 50% of the day has passed'],
  [false, 'Ramadan day 3, Suhoor ends in, 7 hours 0 minutes remaining'],
])('a screen reader hears how much of the fast has passed, but nothing of the kind at night; during the fast: %s', async (isIftarMode, name) => {
  await i18n.changeLanguage('en');
  await render(
    <RamazanWidget mode="ramadanActive" ramazanDay={3} sahurTime="05:00" iftarTime="19:00" isIftarMode={isIftarMode} secondsLeft={() => 7 * 3600} onPress={jest.fn()} />,
  );
  expect(screen.getByRole('button')).toHaveAccessibleName(name);
});

test.each([
  [true, 'Time to Iftar', ['Suhoor', 'Iftar']],
  [false, 'Suhoor ends in', ['Iftar', 'Suhoor']],
])('the dot moves towards what is counted down to; during the fast: %s', async (isIftarMode, label, ends) => {
  await i18n.changeLanguage('en');
  await render(
    <RamazanWidget mode="ramadanActive" ramazanDay={3} sahurTime="05:42" iftarTime="18:12" isIftarMode={isIftarMode} secondsLeft={() => 3000} />,
  );
  expect(screen.getByText(label, SEEN)).toBeOnTheScreen();
  expect(screen.getAllByText(/^(Suhoor|Iftar)$/, SEEN).map(({ props }) => props.children)).toEqual(ends);
});

test.each([
  [undefined, 'Voluntary Fasting, Time to Iftar: 7 hours 0 minutes'],
  ['Monday', 'Voluntary fasting, Monday, 7 hours 0 minutes to Iftar'],
])('a screen reader hears of a voluntary fast, also of one without a kind; here: %s', async (nafileType, name) => {
  await i18n.changeLanguage('en');
  await render(
    <RamazanWidget mode="nafile" nafileType={nafileType} sahurTime="05:00" iftarTime="19:00" isIftarMode secondsLeft={() => 7 * 3600} onPress={jest.fn()} />,
  );
  expect(screen.getByRole('button')).toHaveAccessibleName(name);
});
