import { act, renderHook } from '@testing-library/react-native';
import { useCurrentTimeOfDay } from './useCurrentTimeOfDay';

afterEach(() => jest.useRealTimers());

it.each([
  ['03:59', 'night'],
  ['04:00', 'fajr'],
  ['07:00', 'day'],
  ['12:00', 'afternoon'],
  ['16:00', 'evening'],
  ['19:00', 'night'],
  ['00:00', 'night'],
])('calls %s %s', async (time, expected) => {
  jest.useFakeTimers({ now: Date.parse(`2026-01-10T${time}Z`) });
  const { result } = await renderHook(() => useCurrentTimeOfDay('UTC'));
  expect(result.current).toBe(expected);
});

it('moves on with the clock and with the zone', async () => {
  jest.useFakeTimers({ now: Date.parse('2026-01-10T06:59:30Z') });
  const { result, rerender } = await renderHook(useCurrentTimeOfDay, { initialProps: 'UTC' });
  expect(result.current).toBe('fajr');
  await act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toBe('day');
  await rerender('Asia/Tokyo');
  expect(result.current).toBe('evening');
});
