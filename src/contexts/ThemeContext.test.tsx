import { act, renderHook } from '@testing-library/react-native';
import { setDeviceAppearance } from '@/platform/doubles/appearance';
import { returnToApp } from '@/platform/doubles/lifecycle';
import { storage } from '@/platform/storage';
import { ThemeProvider, useThemeMode } from './ThemeContext';

const KEY = '@kestrun_color_scheme';
const start = async () => (await renderHook(useThemeMode, { wrapper: ThemeProvider })).result;

afterEach(async () => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  setDeviceAppearance('light');
  await storage.removeItem(KEY);
});

it.each([
  ['dark', 'light', 'dark'],
  ['system', 'light', 'light'],
  ['system', undefined, 'dark'],
  ['purple', 'light', 'light'],
] as const)('draws for the stored "%s" on a device that says %s: %s', async (stored, device, scheme) => {
  setDeviceAppearance(device);
  await storage.setItem(KEY, stored);
  expect((await start()).current).toMatchObject({ colorScheme: scheme, isDark: scheme === 'dark', isLoading: false });
});

it('follows the device, also where only a direct look tells', async () => {
  jest.useFakeTimers();
  setDeviceAppearance('dark', { unnoticed: true });
  const theme = await start();
  expect(theme.current.colorScheme).toBe('light');
  await act(() => jest.advanceTimersByTime(50));
  expect(theme.current.colorScheme).toBe('dark');

  setDeviceAppearance('light', { unnoticed: true });
  await act(returnToApp);
  expect(theme.current.colorScheme).toBe('light');

  await act(() => setDeviceAppearance('dark'));
  expect(theme.current.colorScheme).toBe('dark');
});

it('takes a choice on once it is stored, and only then', async () => {
  const theme = await start();
  await act(() => theme.current.setThemePreference('dark'));
  expect(theme.current.colorScheme).toBe('dark');
  expect(await storage.getItem(KEY)).toBe('dark');

  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('full'));
  await act(() => theme.current.setThemePreference('light'));
  expect(theme.current).toMatchObject({ themePreference: 'dark', colorScheme: 'dark' });
});

it('starts with the device when the storage cannot be read', async () => {
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  expect((await start()).current).toMatchObject({ themePreference: 'system', isLoading: false });
});
