import { act, renderHook } from '@testing-library/react-native';
import { useRetries } from './useRetries';

test('a failure that comes long after the last one is tried again as soon as the first', async () => {
  jest.useFakeTimers();
  const load = jest.fn().mockResolvedValue(undefined);
  const { rerender } = await renderHook(({ hasFailed }: { hasFailed: boolean }) => useRetries(hasFailed, load), {
    initialProps: { hasFailed: true },
  });
  for (let minute = 0; minute < 10; minute++) await act(() => jest.advanceTimersByTimeAsync(60_000));
  await rerender({ hasFailed: false });
  load.mockClear();
  await rerender({ hasFailed: true });
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(load).toHaveBeenCalledTimes(1);
});
