import { renderHook } from '@testing-library/react-native';
import { useOrucum } from '@/contexts/OrucumContext';
import { useRamadan } from './useHolyDays';
import { type RamazanWidgetOptions, useRamazanWidget } from './useRamazanWidget';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@/contexts/OrucumContext', () => ({ useOrucum: jest.fn() }));
jest.mock('./useHolyDays', () => ({ useRamadan: jest.fn() }));

const setRamadanFromApi = jest.fn();
const ZONE = 'Europe/Istanbul';

const start = async (now: string, options: RamazanWidgetOptions, isOrucumActive = false, startDate?: string) => {
  jest.useFakeTimers({ now: new Date(now) });
  setRamadanFromApi.mockClear();
  jest.mocked(useOrucum).mockReturnValue({ isOrucumActive, setRamadanFromApi } as never);
  jest.mocked(useRamadan).mockReturnValue({ ramadan: startDate ? { startDate } : null, isLoading: false, error: null });
  return (await renderHook(() => useRamazanWidget({ timezone: ZONE, ...options }))).result;
};
afterEach(() => jest.useRealTimers());

test.each([
  ['19 days ahead', '2026-02-19', false, 19],
  ['16 days ahead', '2026-02-16', false, 16],
  ['15 days ahead', '2026-02-15', true, 15],
  ['today', '2026-01-31', true, 0],
  ['not known', undefined, false, 0],
])('in Shaban, with Ramadan %s', async (_, startDate, isVisible, daysUntilRamadan) => {
  const state = await start('2026-01-31T12:00', { hijriDateFromApi: '12 Şaban 1447' }, false, startDate);
  expect(state.current).toMatchObject({ isVisible, daysUntilRamadan, isPreRamadan: true, hijriDate: '12 Şaban 1447' });
  expect(setRamadanFromApi).toHaveBeenCalledWith(false);
});

test.each([
  ['05:41:30', false, 30, '05:42'],
  ['05:42:00', true, 45_000, '05:42'],
  ['18:11:59', true, 1, '05:42'],
  // The next dawn comes two minutes earlier than today's.
  ['18:12:00', false, 41_280, '05:40'],
  ['00:30:00', false, 18_720, '05:42'],
])('at %s the fast runs: %s, and %i seconds are left', async (time, isIftarMode, remainingSeconds, sahurTime) => {
  const times = { imsakTime: '05:42', aksamTime: '18:12', nextImsakTime: '05:40', hijriDateFromApi: '3 Ramazan 1447' };
  const state = await start(`2026-02-21T${time}+03:00`, times, true);
  expect(state.current).toMatchObject({ isVisible: true, isRamadan: true, ramazanDay: 3, isIftarMode, sahurTime });
  expect(state.current.secondsLeft()).toBe(remainingSeconds);
  expect(setRamadanFromApi).toHaveBeenCalledWith(true);
});

test.each([
  ['18:11:59', true],
  ['18:12:00', false],
])('on the eve of an Eid, at %s, the card shows: %s', async (time, isVisible) => {
  const times = { imsakTime: '05:42', aksamTime: '18:12', hijriDateFromApi: '29 Ramazan 1447', isEidTomorrow: true };
  expect((await start(`2026-03-19T${time}+03:00`, times, true)).current.isVisible).toBe(isVisible);
});

test.each([
  ['1 Şevval 1447', '12:00', false],
  ['1 Şevval 1447', '18:12', true],
  ['9 Zilhicce 1447', '12:00', true],
  ['10 Zilhicce 1447', '12:00', false],
  ['12 Zilhicce 1447', '18:12', false],
  ['13 Zilhicce 1447', '05:00', false],
  ['13 Zilhicce 1447', '18:12', true],
])('whoever left the fast on sees its card on %s at %s: %s', async (hijriDateFromApi, time, isVisible) => {
  const times = { imsakTime: '05:42', aksamTime: '18:12', hijriDateFromApi };
  expect((await start(`2026-05-27T${time}:00+03:00`, times, true)).current.isVisible).toBe(isVisible);
});

test('a text that tells no date leaves the tracker alone', async () => {
  const state = await start('2026-02-18T12:00', { hijriDateFromApi: 'Ramazan' });
  expect(state.current).toMatchObject({ isVisible: false, isRamadan: false, hijriDate: '3 Ramazan 1447' });
  expect(setRamadanFromApi).not.toHaveBeenCalled();
});
