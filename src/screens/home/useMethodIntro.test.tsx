import { act, renderHook } from '@testing-library/react-native';
import type { UserLocation } from '@/contexts/LocationContext';
import { storage } from '@/platform/storage';
import { useMethodIntro } from './useMethodIntro';

const place = (city: string, latitude: number): UserLocation => ({
  city,
  latitude,
  longitude: 13.4,
  country: 'Almanya',
  timezone: 'Europe/Berlin',
});
const BERLIN = place('Berlin', 52.5);
const POTSDAM = place('Potsdam', 52.4);

const ask = jest.fn(async () => ({ ok: true, json: async () => ({ success: true, data: { method: 'mwl', madhab: 'shafi' } }) }));

beforeEach(async () => {
  adopt.mockClear();
  jest.useFakeTimers();
  globalThis.fetch = ask as unknown as typeof fetch;
  await storage.removeItem('@calc_method_intro_shown_v1');
});

const adopt = jest.fn(() => true);
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const open = (wanted: UserLocation) =>
  renderHook((at: UserLocation) => useMethodIntro(at, true, adopt), { initialProps: wanted });

test('the offer names the country, and stays away once it was closed', async () => {
  const first = await open(BERLIN);
  await pass(700);
  expect(first.result.current.intro).toBeNull();
  await pass(200);
  expect(first.result.current.intro).toEqual({ recommendedMethod: 'mwl', countryName: 'Almanya', isSelected: true });
  await act(() => first.result.current.close());
  await first.unmount();

  const second = await open(BERLIN);
  await pass(2000);
  expect(second.result.current.intro).toBeNull();
});

test('it also comes where the first answer takes too long, as on a slow network', async () => {
  ask.mockImplementationOnce(() => new Promise(() => {}));
  const { result } = await open(BERLIN);
  await pass(10_000);
  expect(result.current.intro).toMatchObject({ recommendedMethod: 'mwl' });
});

test('closing it also ends a newer offer that is under way', async () => {
  const { result, rerender } = await open(BERLIN);
  await pass(900);
  await rerender(POTSDAM);
  await pass(400);
  await act(() => result.current.close());
  await pass(2000);
  expect(result.current.intro).toBeNull();
});

test('the usual method is adopted once, whatever place the offer moves on to', async () => {
  const { rerender } = await open(BERLIN);
  await pass(900);
  expect(adopt).toHaveBeenCalledWith(expect.objectContaining({ method: 'mwl', madhab: 'shafi' }));
  await rerender(POTSDAM);
  await pass(900);
  expect(adopt).toHaveBeenCalledTimes(1);
});
