/*
 * Follows the hook through changing questions, failures and refreshes on fake timers, where `pass`
 * moves the clock and lets React take in the results. The mocked language is ready from the start,
 * so only the question decides whether anything is asked.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useAnswer } from './useAnswer';
import { useRetries } from './useRetries';

jest.mock('@/contexts/LanguageContext', () => ({ useLanguage: () => ({ language: 'tr', isLoaded: true }) }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('while the next question is under way the former answer may stay, and whoever leafs back sees theirs at once', async () => {
  const ask = jest.fn((page: number) => new Promise<string>((resolve) => setTimeout(() => resolve(`Page ${page}`), 100)));
  const { result, rerender } = await renderHook((page: number | null) => useAnswer(page, () => ask(page!)), { initialProps: null as number | null });
  // Null is no question, yet it counts as loading, so a screen shows its waiting state rather than
  // an empty one.
  expect(result.current).toMatchObject({ answer: null, isLoading: true });
  expect(ask).not.toHaveBeenCalled();
  await rerender(1);
  await pass(100);
  expect(result.current).toMatchObject({ answer: 'Page 1', isLoading: false });
  await rerender(2);
  expect(result.current).toMatchObject({ answer: null, lastAnswer: 'Page 1', isLoading: true });
  await rerender(1);
  // The kept answer shows at once, but the question is asked again all the same, hence
  // `isLoading`.
  expect(result.current).toMatchObject({ answer: 'Page 1', isLoading: true });
  await pass(100);
  // The answer for page 2 came late, when the user had gone back to page 1.
  expect(result.current).toMatchObject({ answer: 'Page 1', lastAnswer: 'Page 1', isLoading: false });
});

test('a failure is told until it is mended, and the card that tells it costs no second request', async () => {
  const ask = jest.fn(async (): Promise<string> => {
    throw new Error('503');
  });
  const { result } = await renderHook(() => {
    const asked = useAnswer('all', ask);
    // Stands for the card that shows the error and retries by itself. Its timer and the hook's own
    // both call `refresh`; the second call gets the promise of the load under way, so `ask` runs
    // twice in all: the first failure and one retry.
    useRetries(asked.error !== null, asked.refresh);
    return asked;
  });
  await pass(10);
  expect(result.current).toMatchObject({ answer: null, isLoading: false, error: '503' });
  // Taking 100 ms, the retry can be caught under way, with the old error still on show.
  ask.mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve('All'), 100)));
  await pass(15_000);
  expect(result.current).toMatchObject({ isLoading: true, error: '503' });
  await pass(100);
  expect(result.current).toMatchObject({ answer: 'All', isLoading: false, error: null });
  expect(ask).toHaveBeenCalledTimes(2);
});

test('what a reader has before them is not replaced by itself after a refresh that failed', async () => {
  const ask = jest.fn(async () => ['First page']);
  const { result } = await renderHook(() => useAnswer('all', ask));
  await pass(10);
  await act(() => result.current.change((list) => [...list, 'Second page']));
  // Only this one call fails. A retry would succeed with the first page alone and take the second
  // from the reader, so the minute that passes below must bring none.
  ask.mockRejectedValueOnce(new Error('503'));
  await act(() => result.current.refresh());
  await pass(60_000);
  expect(result.current).toMatchObject({ answer: ['First page', 'Second page'], error: '503' });
});
