import { act, renderHook } from '@testing-library/react-native';
import type { Animated } from 'react-native';
import { setReduceMotion } from '@/platform/doubles/accessibilitySettings';
import { useModalAnimation } from './useModalAnimation';

const now = (value: Animated.Value) => (value as unknown as { __getValue(): number }).__getValue();

it('lets the card rise, jumps to the end when motion gets reduced, and starts afresh each time', async () => {
  jest.useFakeTimers();
  const { result, rerender } = await renderHook(({ visible }: { visible: boolean }) => useModalAnimation(visible), {
    initialProps: { visible: true },
  });
  const place = () => [now(result.current.fadeAnim), now(result.current.translateY)];
  await act(() => jest.advanceTimersByTime(50));
  expect(place()[0]).toBeLessThan(1);
  await act(() => setReduceMotion(true));
  expect(place()).toEqual([1, 0]);

  await rerender({ visible: false });
  expect(place()).toEqual([0, 20]);
  await rerender({ visible: true });
  expect(place()).toEqual([1, 0]);
  await act(() => setReduceMotion(false));
  jest.useRealTimers();
});
