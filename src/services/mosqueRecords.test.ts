import { storage } from '@/platform/storage';
import { DAY_MS } from '@/utils/wallClock';
import { prepareMosqueForUI } from './mosqueApi';
import { addRecentSearch, cacheMosques, clearCache, clearRecentSearches, getCachedMosques, getRecentSearches } from './mosqueRecords';

const HERE = { latitude: 41, longitude: 29 };
const mosques = [prepareMosqueForUI({ id: 'yeni', name: 'Yeni Cami', lat: 41, lng: 29, distance: 100 })];

afterEach(async () => {
  jest.restoreAllMocks();
  await storage.removeMany(await storage.getAllKeys());
});

it('the last list holds for two kilometres and a day, and only age removes it', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(DAY_MS);
  await cacheMosques(mosques, HERE);
  now.mockReturnValue(2 * DAY_MS);
  expect(await getCachedMosques({ ...HERE, latitude: 41.019 })).toBeNull();
  expect(await getCachedMosques({ ...HERE, latitude: 41.017 })).toEqual(mosques);
  now.mockReturnValue(2 * DAY_MS + 1);
  expect(await getCachedMosques(HERE)).toBeNull();
  expect(await storage.getAllKeys()).toEqual([]);
});

it('the last five searches are kept, each once', async () => {
  for (const text of ['Eyüp', 'Fatih', 'Laleli', 'Yeni', 'Mihrimah', 'Rüstem', 'a', ' fatih ']) await addRecentSearch(text);
  expect(await getRecentSearches()).toEqual(['fatih', 'Rüstem', 'Mihrimah', 'Yeni', 'Laleli']);
});

it.each([
  ['the searches', clearRecentSearches, ['@mosque_cache', '@mosque_favorites']],
  ['the cache', clearCache, ['@mosque_favorites']],
])('clearing %s leaves the rest', async (_, clear, left) => {
  await Promise.all([cacheMosques(mosques, HERE), addRecentSearch('Fatih'), storage.setItem('@mosque_favorites', '["yeni"]')]);
  await clear();
  expect([...(await storage.getAllKeys())].sort()).toEqual(left);
});
