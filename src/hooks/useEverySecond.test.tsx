import { act, renderHook } from '@testing-library/react-native';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { useEverySecond } from './useEverySecond';

let mockFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockFocused }));

const NOON = Date.UTC(2026, 2, 10, 12);
const read = jest.fn(() => Math.floor((Date.now() - NOON) / 1000));

beforeEach(() => {
  mockFocused = true;
  jest.useFakeTimers({ now: NOON + 400 });
});

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

async function expectRest() {
  read.mockClear();
  await pass(10_000);
  expect(read).not.toHaveBeenCalled();
}

test('changes on the full second, and rests in the background', async () => {
  const { result } = await renderHook(() => useEverySecond(read));
  expect(result.current).toBe(0);
  await pass(600);
  expect(result.current).toBe(1);

  await act(leaveApp);
  await expectRest();
  await act(returnToApp);
  expect(result.current).toBe(11);
  await pass(1000);
  expect(result.current).toBe(12);
});

test('rests while another screen is in front', async () => {
  const { result, rerender } = await renderHook(() => useEverySecond(read));
  mockFocused = false;
  await rerender(undefined);
  await expectRest();
  mockFocused = true;
  await rerender(undefined);
  expect(result.current).toBe(10);
});

test('draws its component only when the answer changes', async () => {
  const draw = jest.fn();
  await renderHook(() => {
    draw();
    return useEverySecond(() => Math.floor(read() / 60));
  });
  draw.mockClear();
  await pass(59_000);
  expect(draw).not.toHaveBeenCalled();
  await pass(1000);
  expect(draw).toHaveBeenCalledTimes(1);
});
