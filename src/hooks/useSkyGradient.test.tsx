import { act, renderHook } from '@testing-library/react-native';
import { setReduceMotion } from '@/platform/doubles/accessibilitySettings';
import type { PrayerKey } from '@/utils/prayerNames';
import { useSkyGradient } from './useSkyGradient';

const show = (key: PrayerKey | null) => renderHook((wanted: PrayerKey | null) => useSkyGradient(wanted), { initialProps: key });

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  setReduceMotion(false);
});

test('a new sky fades in over the old one, and a third waits for its turn', async () => {
  const { result, rerender } = await show('ikindi');
  await rerender('aksam');
  expect(result.current).toMatchObject({ activePrayerKey: 'aksam', previousPrayerKey: 'ikindi', isDarkSky: true });
  await rerender('yatsi');
  expect(result.current).toMatchObject({ activePrayerKey: 'aksam', previousPrayerKey: 'ikindi' });
  await act(() => jest.advanceTimersByTime(600));
  expect(result.current).toMatchObject({ activePrayerKey: 'yatsi', previousPrayerKey: 'aksam' });
  await act(() => jest.advanceTimersByTime(600));
  expect(result.current).toMatchObject({ activePrayerKey: 'yatsi', previousPrayerKey: null, previousColors: null });
});

test('with less motion the sky changes at once; nobody knowing the prayer, it is night', async () => {
  setReduceMotion(true);
  const { result, rerender } = await show(null);
  expect(result.current.activePrayerKey).toBe('yatsi');
  await rerender('ogle');
  expect(result.current).toMatchObject({ activePrayerKey: 'ogle', previousPrayerKey: null, isDarkSky: false });
});
