import { act, renderHook } from '@testing-library/react-native';
import { soundService } from '@/services/soundService';
import { useVolumeScheduler } from './useVolumeScheduler';

const SCHEDULE = { enabled: true, dayVolume: 80, nightVolume: 30, dayStartHour: 6, nightStartHour: 22, fadeInDuration: 0 };

afterEach(() => jest.useRealTimers());

it('follows the schedule from night to day, and hands a new one to the sounds', async () => {
  jest.useFakeTimers({ now: new Date(2026, 0, 5, 5, 59, 30) });
  const { result } = await renderHook(() => useVolumeScheduler());
  expect(result.current).toMatchObject({ isNightMode: false, currentVolume: 100 });

  await act(() => result.current.updateSettings(SCHEDULE));
  expect(result.current).toMatchObject({ isNightMode: true, currentVolume: 30 });
  expect(result.current.getCurrentVolume()).toBe(0.3);
  expect(soundService.getCurrentVolume()).toBe(0.3);

  await act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toMatchObject({ isNightMode: false, currentVolume: 80 });
});
