import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import type { SelectedPlace } from '@/services/placeKeeper';
import { useRecentLocations } from './useRecentLocations';

const KEY = '@recent_locations_v1';
const ankara = { locationId: 6000, name: 'Ankara', stateName: 'Ankara', countryName: 'Türkiye', latitude: 39.92, longitude: 32.85 };
const berlin = { name: 'Berlin', countryName: 'Almanya', countryCode: 'DE', latitude: 52.52, longitude: 13.4 };

async function open() {
  const { result } = await renderHook(useRecentLocations);
  return {
    names: () => result.current.recentLocations.map(({ name }) => name),
    result,
    pick: (place: SelectedPlace) => act(() => result.current.addRecentLocation(place)),
  };
}

beforeEach(() => storage.removeItem(KEY));
afterEach(() => jest.restoreAllMocks());

it('keeps the last ten picks, newest first, for the next time', async () => {
  const list = await open();
  for (let id = 1; id <= 11; id++) await list.pick({ ...ankara, locationId: id, name: `Yer ${id}` });
  expect((await open()).names()).toEqual([11, 10, 9, 8, 7, 6, 5, 4, 3, 2].map((id) => `Yer ${id}`));
});

it.each<[string, SelectedPlace]>([
  ['by its id', { ...ankara, name: 'Angora' }],
  ['by its name, when found by another search', { ...ankara, locationId: undefined }],
])('moves a place that is picked again to the top: %s', async (_, again) => {
  const list = await open();
  await list.pick(ankara);
  await list.pick(berlin);
  await list.pick(again);
  expect(list.names()).toEqual([again.name, 'Berlin']);
});

it('keeps two towns of one name', async () => {
  const list = await open();
  await list.pick({ ...ankara, locationId: 10006, name: 'Edremit', stateName: 'Balıkesir' });
  await list.pick({ ...ankara, locationId: 65005, name: 'Edremit', stateName: 'Van' });
  expect(list.names()).toEqual(['Edremit', 'Edremit']);
});

it('keeps no country code: it would be missing on other picks of the same place', async () => {
  await (await open()).pick(berlin);
  expect(JSON.parse((await storage.getItem(KEY))!)).toEqual([
    { name: 'Berlin', countryName: 'Almanya', latitude: 52.52, longitude: 13.4, selectedAt: expect.any(String) },
  ]);
});

it.each([
  ['no JSON', '[{"name"', []],
  ['no list', '{"name":"Ankara"}', []],
  ['entries without sense among others', JSON.stringify([null, 7, { name: 'Nowhere' }, ankara]), ['Ankara']],
])('survives stored picks that are %s', async (_, stored, names) => {
  await storage.setItem(KEY, stored);
  expect((await open()).names()).toEqual(names);
});

it('lets the pick stand when the storage fails', async () => {
  jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('full'));
  const list = await open();
  await list.pick(ankara);
  expect(list.result.current.isLoading).toBe(false);
});
