import { act, renderHook } from '@testing-library/react-native';
import { loadAsync, useFonts } from 'expo-font';
import { useAppFonts } from './fonts';

jest.mock('expo-font', () => ({ loadAsync: jest.fn(async () => {}), useFonts: jest.fn() }));

const FONTS = { Used: 1 };
const SPARE = { Spare: 2 };

it('lets no screen wait for the faces that no text uses, nor for those that can not be had', async () => {
  jest.useFakeTimers();
  jest.mocked(useFonts).mockReturnValue([false, null]);
  const { result, rerender } = await renderHook(() => useAppFonts(FONTS, SPARE));
  await act(() => jest.runAllTimersAsync());
  expect(result.current).toBe(false);
  expect(loadAsync).not.toHaveBeenCalled();

  jest.mocked(useFonts).mockReturnValue([false, new Error('No such file')]);
  await rerender(undefined);
  expect(result.current).toBe(true);
  expect(loadAsync).not.toHaveBeenCalled();
  await act(() => jest.runAllTimersAsync());
  expect(loadAsync).toHaveBeenCalledWith(SPARE);
});
