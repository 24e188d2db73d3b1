import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { useSystemDND } from './useSystemDND';

const MINUTE = 60_000;
const stored = async (key: string) => JSON.parse((await storage.getItem(key)) ?? 'null');

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 0, 5, 12, 0) }));
afterEach(() => jest.useRealTimers());

it('begins with a prayer, counts whole minutes and ends both records in time', async () => {
  const { result } = await renderHook(() => useSystemDND());
  await act(() => result.current.onPrayerTime('ogle'));
  expect(await result.current.getSystemDNDState()).toMatchObject({ isActive: true, activatedBy: 'prayer', platform: 'android' });

  await act(() => jest.advanceTimersByTimeAsync(14 * MINUTE - 1000));
  expect(await result.current.getRemainingMinutes()).toBe(2);

  await act(() => jest.advanceTimersByTimeAsync(2 * MINUTE));
  expect(await result.current.isSystemDNDActive()).toBe(false);
  expect(await stored('@kestrun_dnd_state')).toMatchObject({ isActive: false, deactivateAt: null });
});

it('ends what ran out while the app was closed', async () => {
  const { result, unmount } = await renderHook(() => useSystemDND());
  await act(() => result.current.activateSystemDND(5));
  await unmount();
  jest.setSystemTime(Date.now() + 6 * MINUTE);
  await renderHook(() => useSystemDND());
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(await stored('@kestrun_system_dnd_state')).toMatchObject({ isActive: false, platform: 'none' });
});

it('knows the schedule of the moment', async () => {
  const { result } = await renderHook(() => useSystemDND());
  const noon = { enabled: true, days: [1], startTime: '12:00', endTime: '12:30' };
  await result.current.addCustomSchedule(noon);
  expect(await result.current.getActiveSchedule()).toMatchObject(noon);
  jest.setSystemTime(new Date(2026, 0, 5, 12, 30));
  expect(await result.current.getActiveSchedule()).toBeNull();
});
