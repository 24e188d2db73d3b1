import { render, screen } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { DayRow } from './DayRow';

jest.mock('@/contexts/ThemeContext', () => ({ useThemeMode: () => ({ colorScheme: 'light' }) }));

test('an open day is called by all its times', async () => {
  await i18n.changeLanguage('en');
  const times = { imsak: '05:42', gunes: '07:08', ogle: '12:30', ikindi: '15:20', aksam: '17:44', yatsi: '19:05' };
  const day = { dayNumber: 9, dayName: 'Tuesday', dayShortName: 'Tue', imsakTime: times.imsak, aksamTime: times.aksam, allTimes: times };
  await render(<DayRow {...day} />);
  const spokenTimes = () => String(screen.getByRole('button').props['aria-label'] ?? screen.getByRole('button').props.accessibilityLabel).match(/\d\d:\d\d/g);
  expect(spokenTimes()).toEqual(['05:42', '17:44']);
  await screen.rerender(<DayRow {...day} isExpanded />);
  expect(spokenTimes()).toEqual(Object.values(times));
});
