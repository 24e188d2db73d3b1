import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { PrayerTimesMap } from '@/services/prayerTimes';
import App from './App';
import { askLocationPermission, resetPhone } from './platform/doubles/location';
import { useAppFonts } from './platform/fonts';
import { hideSplash } from './platform/splash';
import { storage } from './platform/storage';
import { FIRST_RECORDS } from './storage/firstRecords';

jest.mock('./platform/splash', () => ({ holdSplash: () => {}, hideSplash: jest.fn() }));
jest.mock('./platform/fonts', () => ({ ...jest.requireActual('./platform/fonts'), useAppFonts: jest.fn(() => true) }));

const times: PrayerTimesMap = { imsak: '04:30', gunes: '05:48', ogle: '12:02', ikindi: '15:10', aksam: '18:12', yatsi: '19:22' };
const replies: Record<string, unknown> = {
  '/api/v1/prayer-times/suggested-method': { method: 'kemenag', madhab: 'shafi' },
  '/api/v1/prayer-times': {
    location: { city: 'Jakarta', timezone: 'Asia/Jakarta' },
    prayerTimes: [{ date: '2026-03-10', hijriDate: '20 Ramazan 1447', times }],
  },
};

const settle = () => act(() => jest.advanceTimersByTimeAsync(2000));
const goOn = async () => {
  await fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' }));
  await settle();
};

it('leads a new user from the first start to the times of their place, and straight there from then on', async () => {
  jest.useFakeTimers({ now: new Date('2026-03-10T13:30:00+07:00') });
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    const data = replies[new URL(String(url)).pathname];
    return { ok: true, json: async () => ({ success: data !== undefined, data }) } as Response;
  });
  resetPhone({ position: { latitude: -6.2, longitude: 106.8 }, address: { city: 'Jakarta', isoCountryCode: 'ID' } });

  const { unmount } = await render(<App />);
  await settle();
  expect(screen.getByLabelText('Asr 15:10')).toBeOnTheScreen();
  await goOn();
  await goOn();
  expect(screen.getByRole('button', { name: 'Asr, 15:10, next prayer' })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: /^Jakarta/ })).toBeOnTheScreen();

  await unmount();
  askLocationPermission.mockClear();
  await render(<App />);
  await settle();
  expect(screen.getByRole('button', { name: 'Asr, 15:10, next prayer' })).toBeOnTheScreen();
  expect(askLocationPermission).not.toHaveBeenCalled();
});

it('opens by its own link each time, though Android may have kept the script since "back"', async () => {
  jest.useFakeTimers();
  const { getInitialURL } = jest.requireActual('react-native').Linking;
  for (const link of ['selvor://tasbih', null]) {
    getInitialURL.mockResolvedValueOnce(link);
    const { unmount } = await render(<App />);
    await settle();
    expect(screen.queryByRole('heading', { name: 'Tasbih' }) !== null).toBe(link !== null);
    await unmount();
  }
});

it('holds what it has read ahead until a screen has taken it, however long the fonts take', async () => {
  jest.useFakeTimers();
  const { unmount } = await render(<App />);
  await settle();
  await settle();
  expect(storage.peek(FIRST_RECORDS.theme)).toBeUndefined();
  await unmount();

  jest.mocked(useAppFonts).mockReturnValue(false);
  await render(<App />);
  await settle();
  await settle();
  expect(storage.peek(FIRST_RECORDS.theme)).toBeNull();
});

it('keeps the splash screen up until there is something to see, also on a first run', async () => {
  jest.useFakeTimers();
  await storage.removeMany(await storage.getAllKeys());
  const layOut = async () => {
    const views = screen.container.queryAll(({ props }) => 'onLayout' in props);
    for (const view of views) await fireEvent(view, 'layout', { nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 844 } } });
  };
  jest.mocked(useAppFonts).mockReturnValue(false);
  const { rerender } = await render(<App />);
  await settle();
  await layOut();
  expect(hideSplash).not.toHaveBeenCalled();

  jest.mocked(useAppFonts).mockReturnValue(true);
  await rerender(<App key="again" />);
  await settle();
  await layOut();
  expect(hideSplash).toHaveBeenCalled();
});
