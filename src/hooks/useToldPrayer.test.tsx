import { act, renderHook } from '@testing-library/react-native';
import { PrayerTrackingProvider, usePrayerTracking } from '@/contexts/PrayerTrackingContext';
import { duePrayers } from '@/services/duePrayers';
import { emptyPrayerTracking, prayerTrackingRecord, trackingOf } from '@/services/prayerTrackingRecord';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { clearRecords } from '@/storage/dataCleared';
import type { PrayerKey } from '@/utils/prayerNames';
import { useToldPrayer } from './useToldPrayer';

let mockSource: string | null = null;
jest.mock('@/contexts/LocationContext', () => ({ useLocation: () => ({ source: mockSource }) }));

const day = (date: string) => ({ date }) as PrayerTimesDay;
const told = (todayData: PrayerTimesDay | null, key?: PrayerKey) => ({
  todayData,
  currentPrayer: todayData && key ? { key, name: key, time: '' } : null,
  isBeforeDawn: false,
  isLacking: false,
});

it('has a newcomer miss nothing by the times of the city that stood in for theirs', async () => {
  const { result, rerender } = await renderHook(
    ({ today, prayer }: { today: PrayerTimesDay | null; prayer?: PrayerKey }) => {
      useToldPrayer(told(today, prayer));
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

it('counts nothing while there are no times, also once everything has been deleted', async () => {
  mockSource = 'gps';
  jest.useFakeTimers({ now: new Date('2026-03-12T13:00') });
  const { result, rerender } = await renderHook(
    ({ today, isLacking }: { today: PrayerTimesDay | null; isLacking: boolean }) => {
      useToldPrayer({ ...told(today, 'ogle'), isLacking });
      return usePrayerTracking();
    },
    { wrapper: PrayerTrackingProvider, initialProps: { today: day('2026-03-11'), isLacking: false } },
  );
  const isNextDue = () => result.current.isDue('2026-03-12', 'aksam');
  await act(async () => {});
  expect(isNextDue()).toBe(true);
  await rerender({ today: null, isLacking: true });
  await act(async () => {});
  expect(isNextDue()).toBe(false);
  // Their account gives a member's marks back, by which older days count, too.
  await act(() => clearRecords([duePrayers.key]));
  await act(() => prayerTrackingRecord.update(() => trackingOf(new Map([['2026-03-01', emptyPrayerTracking().today]]))));
  expect(isNextDue()).toBe(false);
  jest.useRealTimers();
});

it('goes on to the next day at midnight while there are no times', async () => {
  mockSource = 'gps';
  jest.useFakeTimers({ now: new Date('2026-03-12T13:00') });
  const { result, rerender } = await renderHook(
    () => {
      useToldPrayer({ ...told(null), isLacking: true });
      return usePrayerTracking();
    },
    { wrapper: PrayerTrackingProvider },
  );
  jest.setSystemTime(new Date('2026-03-13T13:00'));
  await rerender({});
  await act(async () => {});
  expect(result.current.trackedDay).toBe('2026-03-13');
});
