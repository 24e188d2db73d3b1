import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { storage } from '@/platform/storage';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { BookmarksScreen } from './BookmarksScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

test('a double tap deletes one bookmark, not the next one as well, which has moved up under the finger', async () => {
  jest.useFakeTimers();
  globalThis.fetch = () => new Promise(() => {});
  await storage.setItem('@kestrun_selected_language', 'en');
  await render(
    <AppProviders>
      <BookmarksScreen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await act(() => [1, 2, 3].forEach((verseNumber) => useBookmarkStore.getState().addBookmark({ surahNumber: 2, verseNumber, surahName: '', arabicText: '' })));

  const tapAfter = async (pause: number) => {
    await act(() => jest.advanceTimersByTimeAsync(pause));
    await fireEvent.press(screen.getAllByRole('button', { name: /^Delete: / })[0]!);
    return useBookmarkStore.getState().bookmarks.length;
  };
  expect([await tapAfter(0), await tapAfter(200), await tapAfter(600)]).toEqual([2, 2, 1]);
});
