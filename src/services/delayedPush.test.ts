import { createDelayedPush } from './delayedPush';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a try that failed is not made again once something newer waits', async () => {
  const arrived: string[] = [];
  let isDown = true;
  const push = createDelayedPush<string>(
    async (what) => {
      if (isDown) throw new Error('no network');
      arrived.push(what);
    },
    [2000, 10_000],
  );
  push('older');
  await jest.advanceTimersByTimeAsync(5000);
  await jest.advanceTimersByTimeAsync(2000);
  isDown = false;
  push('newer');
  await jest.advanceTimersByTimeAsync(20_000);
  expect(arrived).toEqual(['newer']);
});
