import { act, render, screen } from '@testing-library/react-native';
import { camera, services } from '@/platform/doubles/map';
import { prepareMosqueForUI } from '@/services/mosqueApi';
import { FinderMap } from './FinderMap';

// Its package `supercluster` is no CommonJS.
jest.mock('./useClusters', () => ({ useClusters: () => [] }));

const nothing = { mosques: [], shown: [], favorites: [], user: null, activeId: undefined, nearestId: undefined, goal: undefined };
const handlers = { map: { current: null }, topInset: 0, below: 0, scheme: 'light' as const, onSelect: () => {}, onPress: () => {} };

test('the map shows what is new, and otherwise stays where the user has moved it', async () => {
  const mosqueAt = (id: string, lat: number) => prepareMosqueForUI({ id, name: id, lat, lng: 29, distance: 300 });
  // Each load brings the same mosques as new objects.
  const [near, far] = [() => mosqueAt('near', 41), () => mosqueAt('far', 41.02)];
  const place = { latitude: 41, longitude: 29 };
  const draw = (news: object) => <FinderMap {...nothing} {...handlers} {...news} />;
  const { rerender } = await render(draw({ mosques: [near()], user: place }));
  const moves = async (news: object) => {
    camera.showRegion.mockClear();
    await rerender(draw(news));
    return camera.showRegion.mock.calls.length;
  };
  expect(await moves({ mosques: [near()], user: { ...place, latitude: 41.0001 } })).toBe(0);
  expect(await moves({ mosques: [far(), near()], user: place })).toBe(1);
  expect(await moves({ mosques: [far(), near()], user: { ...place, latitude: 41.01 } })).toBe(1);
  // While a mosque is open the map stays with it, and shows the new list once it is closed.
  expect(await moves({ mosques: [far()], user: place, goal: near() })).toBe(0);
  expect(await moves({ mosques: [far()], user: place })).toBe(1);
});

test('a map that never comes is not said to be loading for ever', async () => {
  jest.useFakeTimers();
  services.areMissing = true;
  await render(<FinderMap {...nothing} {...handlers} />);
  const loading = () => screen.queryByText(/^(Harita yükleniyor|Loading map)/);
  expect(loading()).toBeTruthy();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(loading()).toBeNull();
});
