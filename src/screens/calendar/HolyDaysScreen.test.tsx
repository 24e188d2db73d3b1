import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { storage } from '@/platform/storage';
import { HolyDaysScreen } from './HolyDaysScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

const open = async () => {
  await render(
    <AppProviders>
      <HolyDaysScreen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(500));
};

test('at the end of a year the next one is missed, and comes by itself', async () => {
  jest.useFakeTimers({ now: new Date('2026-12-25T12:00:00+03:00') });
  await storage.setItem('@kestrun_selected_language', 'en');
  let isDown = true;
  const days: Record<string, object> = {
    'year=2026': { event: 'Regaip Kandili', date: '2026-12-10' },
    'year=2027': { event: 'Berat Kandili', date: '2027-01-22' },
  };
  globalThis.fetch = (async (address: string) => {
    const [year, day] = Object.entries(days).find(([name]) => address.endsWith(name)) ?? [];
    const success = day !== undefined && !(isDown && year === 'year=2027');
    return { ok: success, json: async () => ({ success, data: { holyDays: [day] } }) };
  }) as unknown as typeof fetch;
  await open();
  expect(screen.getByText('Could not load holy days')).toBeOnTheScreen();

  isDown = false;
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(screen.getByRole('button', { name: /^Night of Forgiveness/ })).toBeOnTheScreen();
  expect(screen.queryByText('Could not load holy days')).toBeNull();
});

test.each([
  ['on the day itself nobody reads that no days are left', '2027-03-09', /, Today$/],
  ['on the eve nobody reads that 1 days are left', '2027-03-08', /, Tomorrow$/],
])('%s', async (_, date, label) => {
  jest.useFakeTimers({ now: new Date(`${date}T08:00:00+03:00`) });
  await storage.setItem('@kestrun_selected_language', 'en');
  const holyDays = [{ event: 'Ramazan Bayramı', date: '2027-03-09' }];
  globalThis.fetch = (async () => ({ ok: true, json: async () => ({ success: true, data: { holyDays } }) })) as unknown as typeof fetch;
  await open();
  expect(screen.getAllByRole('button', { name: label })).not.toHaveLength(0);
  expect(screen.queryByText(/^[01]/)).toBeNull();
});

test.each([
  ['SA', 'Nigeria', 'Hijri months as in this country: Saudi Arabia.'],
  ['PK', 'Pakistan', 'Hijri months as in this country: Pakistan.'],
  ['PK', '', undefined],
])('whose months they are is said by a name (%s in "%s")', async (months, country, said) => {
  jest.useFakeTimers({ now: new Date('2027-03-09T08:00:00+03:00') });
  await storage.setItem('@kestrun_selected_language', 'en');
  const location = { latitude: 24.9, longitude: 67, city: 'Karachi', country, timezone: 'Asia/Karachi', months };
  await storage.setItem('@location_settings_v1', JSON.stringify({ location, source: 'manual' }));
  globalThis.fetch = (async () => ({ ok: false, json: async () => ({}) })) as unknown as typeof fetch;
  await open();
  const note = screen.getByText(/Hijri calendar calculations are approximate/);
  expect(note).toHaveTextContent(said ? new RegExp(`^${said}`) : /^Hijri calendar/);
});

test('who adds a day to the phone learns in which calendar to look for it', async () => {
  jest.useFakeTimers({ now: new Date('2027-03-08T08:00:00+03:00') });
  await storage.setItem('@kestrun_selected_language', 'en');
  const holyDays = [{ event: 'Ramazan Bayramı', date: '2027-03-09' }];
  globalThis.fetch = (async () => ({ ok: true, json: async () => ({ success: true, data: { holyDays } }) })) as unknown as typeof fetch;
  await open();
  await fireEvent.press(screen.getAllByRole('button', { name: /^Add to Calendar/ })[0]!);
  await act(() => jest.advanceTimersByTimeAsync(500));
  expect(screen.getByText(/^Added to "Morvana"/)).toBeOnTheScreen();
});
