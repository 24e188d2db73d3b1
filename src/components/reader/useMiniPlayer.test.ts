import { renderHook } from '@testing-library/react-native';
import { useListEnd, useTellLists } from './useMiniPlayer';

it("lets a list's last lines scroll above the small player, for as long as it is there", async () => {
  const list = await renderHook(() => useListEnd(24));
  const player = await renderHook(({ isShown }: { isShown: boolean }) => useTellLists(isShown), { initialProps: { isShown: false } });
  const before = list.result.current;
  await player.rerender({ isShown: true });
  expect(list.result.current).toBeGreaterThan(before + 100);
  await player.rerender({ isShown: false });
  expect(list.result.current).toBe(before);
});
