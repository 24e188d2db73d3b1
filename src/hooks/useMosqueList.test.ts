import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { type Mosque, prepareMosqueForUI } from '@/services/mosqueApi';
import { filterMosques, nearestOf, useMosqueFavorites } from './useMosqueList';

const mosque = (id: string, distance?: number, rating?: number): Mosque => prepareMosqueForUI({ id, name: id, lat: 41, lng: 29, distance, rating });
const mosques = [mosque('unknown'), mosque('near', 200, 3), mosque('far', 4000, 5)];
const ids = (list: Mosque[]) => list.map(({ id }) => id);

it('a mosque without a distance comes last and is never the nearest', () => {
  const all = { filters: [], radius: 1000 };
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'distance' }))).toEqual(['near', 'far', 'unknown']);
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'walkTime' }))).toEqual(['near', 'far', 'unknown']);
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'rating' }))).toEqual(['far', 'near', 'unknown']);
  expect(ids(filterMosques(mosques, ['far'], { filters: ['nearby', 'favorites'], sort: 'distance', radius: 1000 }))).toEqual([]);
  expect([nearestOf(mosques)?.id, nearestOf([mosque('unknown')])]).toEqual(['near', undefined]);
});

it('stars set at once, before anything was read, add up', async () => {
  await storage.setItem('@mosque_favorites', '["a"]');
  const { result } = await renderHook(useMosqueFavorites);
  await act(async () => {
    result.current.toggleFavorite('b');
    result.current.toggleFavorite('c');
  });
  expect(result.current.favorites).toEqual(['a', 'b', 'c']);
  expect(JSON.parse((await storage.getItem('@mosque_favorites'))!)).toEqual(['a', 'b', 'c']);
});
