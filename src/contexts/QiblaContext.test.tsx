import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { resetPhone } from '@/platform/doubles/location';
import { storage } from '@/platform/storage';
import { LocationProvider, useLocation } from './LocationContext';
import { QiblaProvider, useQiblaContext } from './QiblaContext';

const GRANTED = { status: 'granted', canAskAgain: true } as const;
const ankara = { latitude: 39.93, longitude: 32.86, city: 'Ankara', country: 'Türkiye', timezone: 'Europe/Istanbul' };

const wrapper = ({ children }: { children: ReactNode }) => (
  <LocationProvider>
    <QiblaProvider>{children}</QiblaProvider>
  </LocationProvider>
);
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('the way to the Kaaba follows the place that the user picks', async () => {
  jest.useFakeTimers();
  resetPhone();
  await storage.setItem('@location_settings_v1', JSON.stringify({ location: ankara, source: 'manual' }));
  const { result } = await renderHook(() => ({ qibla: useQiblaContext(), place: useLocation() }), { wrapper });
  await pass(1000);
  expect(result.current.qibla).toMatchObject({ isReady: false, qiblaData: null });
  await pass(1000);
  expect(result.current.qibla).toMatchObject({ isReady: true, qiblaData: { userLat: 39.93, source: 'manual' } });

  await act(() => result.current.place.setManualLocation({ name: 'Jakarta', latitude: -6.2, longitude: 106.85 }));
  await pass(10);
  expect(result.current.qibla.qiblaData?.qiblaFromNorth).toBeCloseTo(295.1, 0);

  resetPhone({ permission: GRANTED, position: { latitude: 21.422487, longitude: 39.826206 } });
  await act(() => result.current.qibla.recalculate());
  expect(result.current.qibla.qiblaData).toMatchObject({ source: 'gps', distance: 0 });
});
