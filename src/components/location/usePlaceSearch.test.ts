import { act, renderHook } from '@testing-library/react-native';
import { searchLocations, searchPlaces } from '@/services/prayerTimes';
import { usePlaceSearch } from './usePlaceSearch';

jest.mock('@/services/prayerTimes', () => ({ searchLocations: jest.fn(), searchPlaces: jest.fn() }));

const inDatabase = jest.mocked(searchLocations);
const inWorld = jest.mocked(searchPlaces);
const ankara = { id: 6000, name: 'Ankara', stateName: 'Ankara', countryName: 'Türkiye', latitude: 39.92, longitude: 32.85 };
const berlin = { name: 'Berlin', state: 'Berlin', country: 'Almanya', countryCode: 'DE', latitude: 52.52, longitude: 13.4 };

const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

async function type(first: string, isWorldwide = false) {
  const { result, rerender } = await renderHook(({ text }: { text: string }) => usePlaceSearch(text, isWorldwide), {
    initialProps: { text: first },
  });
  return { result, type: (text: string) => rerender({ text }) };
}

beforeEach(() => {
  jest.useFakeTimers();
  inDatabase.mockReset().mockResolvedValue({ results: [ankara] });
  inWorld.mockReset().mockResolvedValue({ results: [berlin] });
});
afterEach(() => jest.useRealTimers());

it('asks once the user pauses, and only for a text worth it', async () => {
  const field = await type(' A ');
  await wait(1000);
  expect(field.result.current.search.status).toBe('idle');
  await field.type('An');
  await wait(300);
  await field.type('Ank');
  expect(field.result.current.search.status).toBe('searching');
  await wait(400);
  expect(inDatabase.mock.calls).toEqual([['Ank', 30]]);
  expect(field.result.current.search).toEqual({
    status: 'found',
    places: [expect.objectContaining({ key: 'db_6000', locationId: 6000, name: 'Ankara' })],
  });
});

it.each([
  ['the world where the database knows nothing', false, 1],
  ['only the world for a method that works everywhere', true, 0],
])('asks %s', async (_, isWorldwide, databaseCalls) => {
  inDatabase.mockResolvedValue({ results: [] });
  const field = await type('Berlin', isWorldwide);
  await wait(400);
  expect(inDatabase).toHaveBeenCalledTimes(databaseCalls);
  expect(field.result.current.search).toEqual({
    status: 'found',
    places: [expect.objectContaining({ name: 'Berlin', stateName: 'Berlin', countryName: 'Almanya', countryCode: 'DE' })],
  });
});

it('drops a reply that comes after the text has changed', async () => {
  let replyLate = (_: { results: typeof ankara[] }) => {};
  inDatabase.mockReturnValueOnce(new Promise((resolve) => (replyLate = resolve)));
  const field = await type('Bursa');
  await wait(400);
  await field.type('Ankara');
  await wait(400);
  await act(async () => replyLate({ results: [{ ...ankara, id: 1, name: 'Bursa' }] }));
  expect(field.result.current.search).toMatchObject({ places: [{ name: 'Ankara' }] });
});

it('tells a failure from an empty result, and tries again', async () => {
  inDatabase.mockRejectedValueOnce(new Error('Network request failed'));
  const field = await type('Ankara');
  await wait(400);
  expect(field.result.current.search).toEqual({ status: 'failed' });
  await act(() => field.result.current.retry());
  await wait(400);
  expect(field.result.current.search).toMatchObject({ status: 'found', places: [{ name: 'Ankara' }] });
});

it('leaves out rows that no prayer times could be found for', async () => {
  const rows = [{ ...berlin, latitude: null }, { ...berlin, name: { tr: 'Berlin' } }, { ...berlin, state: null }, berlin];
  inWorld.mockResolvedValue({ results: rows as never });
  const field = await type('Berlin', true);
  await wait(400);
  const { search } = field.result.current;
  const keys = search.status === 'found' ? search.places.map(({ key }) => key) : [];
  expect(keys).toEqual(['place_52.52_13.4_2', 'place_52.52_13.4_3']);
});
