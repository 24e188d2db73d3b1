import { createBoundedCache } from './boundedCache';

test('the oldest answer goes first, and whoever asks at the same time shares one question', async () => {
  const ask = jest.fn(async (question: string) => question.toUpperCase());
  const cache = createBoundedCache(2, ask, '');
  expect(await Promise.all([cache.get('a'), cache.get('a')])).toEqual(['A', 'A']);
  await cache.get('b');
  await cache.get('a');
  await cache.get('c');
  expect(ask.mock.calls).toEqual([['a'], ['b'], ['c']]);
  expect(['a', 'b', 'c'].map(cache.peek)).toEqual([undefined, 'B', 'C']);
});

test('a failure is not kept', async () => {
  const ask = jest.fn(async () => 'late').mockRejectedValueOnce(new Error('offline'));
  const cache = createBoundedCache(2, ask, 'nothing');
  expect(await cache.get(1)).toBe('nothing');
  expect(await cache.get(1)).toBe('late');
});
