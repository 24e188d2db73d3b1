import { act, render, screen } from '@testing-library/react-native';
import { services } from '@/platform/doubles/map';
import { FinderMap } from './FinderMap';

// Its package is no CommonJS.
jest.mock('./useClusters', () => ({ useClusters: () => [] }));

test('a map that never comes is not said to be loading for ever', async () => {
  jest.useFakeTimers();
  services.areMissing = true;
  const nothing = { mosques: [], shown: [], favorites: [], user: null, activeId: undefined, nearestId: undefined, goal: undefined };
  await render(<FinderMap {...nothing} map={{ current: null }} topInset={0} below={0} scheme="light" onSelect={() => {}} onPress={() => {}} />);
  const loading = () => screen.queryByText(/^(Harita yükleniyor|Loading map)/);
  expect(loading()).toBeTruthy();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(loading()).toBeNull();
});
