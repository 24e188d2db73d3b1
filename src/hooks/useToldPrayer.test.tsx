import { act, renderHook } from '@testing-library/react-native';
import { PrayerTrackingProvider, usePrayerTracking } from '@/contexts/PrayerTrackingContext';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import type { PrayerKey } from '@/utils/prayerNames';
import { useToldPrayer } from './useToldPrayer';

let mockSource: string | null = null;
jest.mock('@/contexts/LocationContext', () => ({ useLocation: () => ({ source: mockSource }) }));

const day = (date: string) => ({ date }) as PrayerTimesDay;

it('has a newcomer miss nothing by the times of the city that stood in for theirs', async () => {
  const { result, rerender } = await renderHook(
    ({ today, prayer }: { today: PrayerTimesDay | null; prayer?: PrayerKey }) => {
      useToldPrayer(today, false, prayer);
      return usePrayerTracking();
    },
    // Ten past eight in the evening in Jakarta is afternoon in Istanbul.
    { wrapper: PrayerTrackingProvider, initialProps: { today: day('2026-03-10'), prayer: 'ikindi' } },
  );
  const show = async (source: string, today: PrayerTimesDay | null, prayer?: PrayerKey) => {
    mockSource = source;
    await rerender({ today, prayer });
    await act(async () => {});
  };
  await show('default', day('2026-03-10'), 'ikindi');
  await show('manual', null);
  await show('manual', day('2026-03-10'), 'yatsi');
  expect([result.current.isDue('2026-03-10', 'aksam'), result.current.isDue('2026-03-11', 'imsak')]).toEqual([false, true]);
});
