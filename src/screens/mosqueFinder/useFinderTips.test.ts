import { act, renderHook } from '@testing-library/react-native';
import { useFinderTips } from './useFinderTips';

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => jest.useFakeTimers());

it('the search is pointed to soon after the welcome, and the way there not meanwhile', async () => {
  const { result } = await renderHook(() => useFinderTips(false));
  await act(async () => result.current.onWelcomed());
  await pass(800);
  await act(async () => result.current.onDirections());
  expect(result.current.activeCoachMark).toBe('search');
});

it('the search is pointed to once the map has been in sight for a while, the filters when the user has found it', async () => {
  const { result, rerender } = await renderHook(useFinderTips, { initialProps: false });
  await pass(5000);
  await rerender(true);
  await pass(1499);
  expect(result.current.activeCoachMark).toBeNull();
  await pass(1);
  expect(result.current.activeCoachMark).toBe('search');
  await act(async () => result.current.onSearchFocus());
  expect(result.current.activeCoachMark).toBe('filter');
});
