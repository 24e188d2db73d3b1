import { act, renderHook } from '@testing-library/react-native';
import { setScreenReader } from '@/platform/doubles/accessibilitySettings';
import { useReaderChrome } from './useReaderChrome';

test('what frames the page stays while a screen reader is on', async () => {
  const { result } = await renderHook(useReaderChrome);
  const readOnTo = (offset: number) => act(() => result.current.handleScrollForChrome(offset));
  await readOnTo(200);
  expect(result.current.isShown()).toBe(false);
  await act(() => setScreenReader(true));
  expect(result.current.isShown()).toBe(true);
  await readOnTo(400);
  expect(result.current.isShown()).toBe(true);
  await act(() => setScreenReader(false));
  await readOnTo(600);
  expect(result.current.isShown()).toBe(false);
});
