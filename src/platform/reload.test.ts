import AsyncStorage from '@react-native-async-storage/async-storage';
import type * as Reload from './reload';
import { storage } from './storage';

const mockReloadApp = jest.fn<Promise<void>, []>();
jest.mock('expo', () => ({ reloadAppAsync: () => mockReloadApp() }));

const { reloadApp } = jest.requireActual<typeof Reload>('./reload');

/** The next write to the device ends when this is called. */
function holdNextWrite(): () => void {
  const { promise, resolve } = Promise.withResolvers<void>();
  jest.mocked(AsyncStorage.multiSet).mockReturnValueOnce(promise);
  return resolve;
}

const stored = (key: string) => AsyncStorage.getItem(key);

beforeEach(() => {
  jest.useFakeTimers();
  mockReloadApp.mockClear();
});
afterEach(() => jest.useRealTimers());

it('restarts the app only once nothing is being written, and carries out what comes until then', async () => {
  mockReloadApp.mockResolvedValueOnce();
  const endWrite = holdNextWrite();
  void storage.setItem('running', '1');
  const restart = reloadApp();
  await jest.advanceTimersByTimeAsync(2000);
  await storage.setItem('just marked', '1');
  expect(await stored('just marked')).toBe('1');
  expect(mockReloadApp).not.toHaveBeenCalled();

  endWrite();
  await restart;
  expect(mockReloadApp).toHaveBeenCalled();
  // The script runs on for a moment, and Android may end it at any time.
  void storage.setItem('too late', '1');
  await jest.advanceTimersByTimeAsync(2000);
  expect(await stored('too late')).toBeNull();
  // Nothing came of the restart after all.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await stored('too late')).toBe('1');
});

it('goes on writing when the platform refuses', async () => {
  let marking: Promise<void> | undefined;
  mockReloadApp.mockImplementationOnce(async () => {
    marking = storage.setItem('mark', '1');
    throw new Error('refused');
  });
  const refused = expect(reloadApp()).rejects.toThrow('refused');
  await jest.runAllTimersAsync();
  await refused;
  await marking;
  expect(await stored('mark')).toBe('1');
});

it('leaves the restart to the user when a write never ends', async () => {
  holdNextWrite();
  void storage.setItem('hanging', '1');
  const refused = expect(reloadApp()).rejects.toThrow();
  await jest.runAllTimersAsync();
  await refused;
  expect(mockReloadApp).not.toHaveBeenCalled();
  await storage.setItem('mark', '2');
  expect(await stored('mark')).toBe('2');
});
