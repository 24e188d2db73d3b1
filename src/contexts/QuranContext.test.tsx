import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { QuranProvider } from './QuranContext';
import { useQuranContext } from './useQuranContext';

const KEY = '@kestrun_quran_state';
const stored = async () => JSON.parse((await storage.getItem(KEY))!);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('keeps the reader settings, and what else stands in their record', async () => {
  await storage.setItem(KEY, JSON.stringify({ bookmarks: [1], readingSettings: { mealFontSize: 20, showMeal: 'no' } }));
  const { result } = await renderHook(useQuranContext, { wrapper: QuranProvider });
  await act(() => jest.advanceTimersByTimeAsync(1100));
  expect(await stored()).toMatchObject({ bookmarks: [1], readingSettings: { arabicFontSize: 26, mealFontSize: 20, showMeal: true } });

  await act(() => result.current.updateReadingSettings({ showTecvid: true }));
  await act(() => jest.advanceTimersByTimeAsync(1100));
  expect(await stored()).toMatchObject({ bookmarks: [1], readingSettings: { mealFontSize: 20, showTecvid: true } });
});

it('shows and moves the place of the last reading', async () => {
  const { result } = await renderHook(useQuranContext, { wrapper: QuranProvider });
  await act(() => result.current.updateLastRead({}));
  await act(() => result.current.updateLastRead({ surahNumber: 2 }));
  await act(() => result.current.updateLastRead({ verseNumber: 5 }));
  expect(result.current.lastRead).toMatchObject({ surahNumber: 2, verseNumber: 5, juz: 1 });
});
