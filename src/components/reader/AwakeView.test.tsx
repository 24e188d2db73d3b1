import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { MINUTE_MS } from '@/utils/wallClock';
import { AwakeView } from './AwakeView';

let mockIsFocused = true;
const mockReasons = new Set<string>();
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/platform/keepAwake', () => jest.requireActual('@/platform/keepAwake'));
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (reason: string) => void mockReasons.add(reason),
  deactivateKeepAwake: async (reason: string) => void mockReasons.delete(reason),
}));
afterEach(() => jest.useRealTimers());

test('the display stays on until nobody has touched the reader for a while, or sees it no more', async () => {
  jest.useFakeTimers();
  const { rerender } = await render(<AwakeView testID="reader" />);
  const isOn = () => mockReasons.size > 0;
  const wait = (minutes: number) => act(() => jest.advanceTimersByTimeAsync(minutes * MINUTE_MS));
  const touch = () => fireEvent(screen.getByTestId('reader'), 'touchStart');
  await wait(14);
  await touch();
  await wait(14);
  expect(isOn()).toBe(true);
  await wait(1);
  expect(isOn()).toBe(false);
  await touch();
  expect(isOn()).toBe(true);

  await act(leaveApp);
  await wait(0);
  expect(isOn()).toBe(false);
  await act(returnToApp);
  expect(isOn()).toBe(true);
  mockIsFocused = false;
  await rerender(<AwakeView testID="reader" />);
  await wait(0);
  expect(isOn()).toBe(false);
});
