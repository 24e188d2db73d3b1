/*
 * Steps a card's entrance through fake time and reads opacity and offset straight from the
 * animated values.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { Animated } from 'react-native';
import { setReduceMotion } from '@/platform/doubles/accessibilitySettings';
import { useCardEntrance } from './useCardEntrance';

// The native driver would leave it to a phone to move the values.
jest.mock('@/platform/nativeDriver', () => ({ nativeDriver: false }));

const now = (value: Animated.Value) => (value as unknown as { __getValue(): number }).__getValue();

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('waits, brings the card in once, and shows it at once when motion gets reduced', async () => {
  const { result, rerender } = await renderHook(({ delay }: { delay: number }) => useCardEntrance(delay), {
    initialProps: { delay: 200 },
  });
  const look = () => [now(result.current.opacity), now(result.current.transform[0]!.translateY)];
  // 190 ms is still within the delay of 200, so the card is transparent and 8 below its place. The
  // 3000 ms after it cover the fade and the spring's settling.
  await act(() => jest.advanceTimersByTime(190));
  expect(look()).toEqual([0, 8]);
  await act(() => jest.advanceTimersByTime(3000));
  expect(look()).toEqual([1, 0]);

  // A changed delay mustn't start the entrance anew.
  await rerender({ delay: 0 });
  expect(look()).toEqual([1, 0]);

  const other = await renderHook(() => useCardEntrance(100));
  // No time is advanced here: full opacity must come from the jump, not from the fade.
  await act(() => setReduceMotion(true));
  expect(now(other.result.current.opacity)).toBe(1);
  await act(() => setReduceMotion(false));
});
