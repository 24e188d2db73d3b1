import { render, screen } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { SUPPORTED_LANGUAGES } from '@/i18n/languages';
import { FirstPicture } from './FirstPicture';

// As in a browser, where the whole table comes later.
jest.mock('@/platform/textTables', () => ({ loadTable: () => undefined, readTable: () => ({}) }));

const times = { imsak: '05:42', gunes: '07:15', ogle: '12:42', ikindi: '15:52', aksam: '18:12', yatsi: '19:38' };

it.each(SUPPORTED_LANGUAGES.map(({ code }) => code))('has all its words at hand in "%s"', async (language) => {
  jest.useFakeTimers({ now: new Date('2026-03-10T12:00:00Z') });
  i18n.begin(language);
  const reply = { location: { city: '', timezone: 'UTC' }, prayerTimes: [{ date: '2026-03-10', hijriDate: '20 Ramazan 1447', times }] };
  await render(<FirstPicture look={{ colorScheme: 'light', city: '—', byDeviceClock: false, times: reply }} />);
  const [line] = screen.getAllByText(/ · /);
  expect(line).not.toHaveTextContent(/\w\.\w/);
});
