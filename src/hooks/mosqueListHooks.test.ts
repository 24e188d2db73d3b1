import { act, renderHook, waitFor } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { type Mosque, nearestOf, prepareMosqueForUI } from '@/services/mosqueApi';
import { useMosqueFavorites } from './useMosqueFavorites';
import { filterMosques, useMosqueFilters } from './useMosqueFilters';
import { useMosqueSearch } from './useMosqueSearch';

const mosque = (id: string, distance?: number, rating?: number): Mosque => prepareMosqueForUI({ id, name: id, lat: 41, lng: 29, distance, rating });
const mosques = [mosque('unknown'), mosque('near', 200, 3), mosque('far', 4000, 5)];
const ids = (list: Mosque[]) => list.map(({ id }) => id);
const FATIH = { latitude: 41.01, longitude: 28.95 };
const KOCATEPE = { id: 'kocatepe', name: 'Kocatepe Camii', lat: 39.9166, lng: 32.8606 };

afterEach(async () => {
  jest.restoreAllMocks();
  await storage.removeMany(await storage.getAllKeys());
});

it('a mosque without a distance comes last and is never the nearest', () => {
  const all = { filters: [], radius: 1000 };
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'distance' }))).toEqual(['near', 'far', 'unknown']);
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'walkTime' }))).toEqual(['near', 'far', 'unknown']);
  expect(ids(filterMosques(mosques, [], { ...all, sort: 'rating' }))).toEqual(['far', 'near', 'unknown']);
  expect([nearestOf(mosques)?.id, nearestOf([mosque('unknown')])]).toEqual(['near', undefined]);
});

it('mosques of equal rating keep their order, and one without a rating counts as 0', () => {
  const listed = [mosque('unrated', 900), mosque('far', 4000, 4.5), mosque('zero', 100, 0), mosque('best', 700, 4.8), mosque('near', 200, 4.5)];
  expect(ids(filterMosques(listed, [], { filters: [], radius: 5000, sort: 'rating' }))).toEqual(['best', 'far', 'near', 'unrated', 'zero']);
});

it('what is nearby says nothing of what a search finds, and counts again after it', async () => {
  const { result, rerender } = await renderHook((isSearch: boolean) => useMosqueFilters(mosques, [], isSearch), { initialProps: false });
  await act(async () => result.current.setDistanceRadius(1000));
  await act(async () => result.current.toggleFilter('nearby'));
  const shown = () => ids(result.current.filteredMosques);
  expect(shown()).toEqual(['near']);
  await rerender(true);
  expect(shown()).toEqual(['near', 'far', 'unknown']);
  await rerender(false);
  expect(shown()).toEqual(['near']);
});

it('favourites are listed wherever they are, with the way from where the user is now', async () => {
  const { result } = await renderHook(() => useMosqueFavorites(FATIH));
  await act(() => result.current.toggleFavorite(prepareMosqueForUI({ ...KOCATEPE, distance: 300 })));
  const listed = filterMosques(mosques, result.current.favorites, { filters: ['favorites'], sort: 'distance', radius: 5000 });
  expect(listed).toMatchObject([{ name: 'Kocatepe Camii', originalData: { distance: expect.closeTo(351_000, -4) } }]);

  await act(() => result.current.toggleFavorite(listed[0]!));
  expect(result.current.favorites).toEqual([]);
  expect(await storage.getItem('@mosque_favorite_mosques')).toBe('[]');
});

it('stars set at once, before anything was read, add up', async () => {
  const { result } = await renderHook(() => useMosqueFavorites(null));
  await act(async () => {
    await Promise.all(['a', 'b', 'c'].map((id) => result.current.toggleFavorite(mosque(id))));
  });
  expect(ids(result.current.favorites)).toEqual(['a', 'b', 'c']);
  expect(JSON.parse((await storage.getItem('@mosque_favorites'))!)).toEqual(['a', 'b', 'c']);
});

it('favourites are added once and removed by their ids, and cleared with all that is kept of them', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(JSON.stringify({ success: true, mosque: KOCATEPE })));
  const { result } = await renderHook(() => useMosqueFavorites(null));
  await act(() => result.current.toggleFavorite(mosque('a')));
  await act(() => Promise.all([result.current.addFavorite('kocatepe'), result.current.addFavorite('kocatepe'), result.current.removeFavorite('a')]));
  await waitFor(() => expect(ids(result.current.favorites)).toEqual(['kocatepe']));
  expect(await storage.getMany(['@mosque_favorites', '@mosque_favorite_mosques'])).toEqual(['["kocatepe"]', JSON.stringify([KOCATEPE])]);

  await act(() => result.current.clearFavorites());
  expect([result.current.favorites, await storage.getAllKeys()]).toEqual([[], []]);
});

it('favourites that cannot be read are not said to be loading for ever', async () => {
  jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('broken'));
  const { result } = await renderHook(() => useMosqueFavorites(null));
  await waitFor(() => expect(result.current).toMatchObject({ loading: false, favorites: [] }));
});

it('favourites of which only the id came along are loaded, and asked for again after a failure', async () => {
  await storage.setItem('@mosque_favorites', '["kocatepe", "gone"]');
  const answer = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  const { result } = await renderHook(() => useMosqueFavorites(null));
  await waitFor(() => expect(result.current.hasFailed).toBe(true));

  answer.mockImplementation(async (url) =>
    String(url).endsWith('/gone') ? new Response('{}', { status: 404 }) : new Response(JSON.stringify({ success: true, mosque: KOCATEPE })),
  );
  await act(() => result.current.loadMissing());
  expect(result.current).toMatchObject({ hasFailed: false, favorites: [{ name: 'Kocatepe Camii' }] });
  expect(JSON.parse((await storage.getItem('@mosque_favorites'))!)).toEqual(['kocatepe', 'gone']);
});

it('a star that is empty because only the id came along is set by a tap, not taken from all phones', async () => {
  await storage.setItem('@mosque_favorites', '["kocatepe"]');
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  const { result } = await renderHook(() => useMosqueFavorites(null));
  await waitFor(() => expect(result.current.hasFailed).toBe(true));
  const tap = () => act(() => result.current.toggleFavorite(prepareMosqueForUI(KOCATEPE)));
  await tap();
  expect([ids(result.current.favorites), await storage.getItem('@mosque_favorites')]).toEqual([['kocatepe'], '["kocatepe"]']);
  await tap();
  expect([ids(result.current.favorites), await storage.getItem('@mosque_favorites')]).toEqual([[], '[]']);
});

it('what the backend has found is what is suggested', async () => {
  const known = [{ ...mosque('Yeni Cami'), address: 'Eminönü, İstanbul' }, mosque('Laleli')];
  const useSearch = (found: Parameters<typeof useMosqueSearch>[1]) => useMosqueSearch(known, found, async () => undefined);
  const { result, rerender } = await renderHook(useSearch, { initialProps: null });
  await act(async () => result.current.change('eminonu'));
  expect(ids(result.current.suggestions)).toEqual(['Yeni Cami']);
  await rerender({ text: 'eminonu', mosques: [mosque('Ahi Çelebi')] });
  expect(ids(result.current.suggestions)).toEqual(['Ahi Çelebi']);
});
