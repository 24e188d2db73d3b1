import { i18n } from '@/i18n';
import { pressAlertButton, shownAlerts } from '@/platform/doubles/alerts';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { removeBookmark } from './removeBookmark';

// With real timers the store would send its bookmarks to the backend after the last test.
beforeEach(() => jest.useFakeTimers());

test('a note never goes with its bookmark unasked', () => {
  const store = useBookmarkStore.getState();
  for (const note of ['', 'For my mother']) store.addBookmark({ surahNumber: 2, verseNumber: 255 + note.length, surahName: '', arabicText: '', note });
  const left = () => useBookmarkStore.getState().bookmarks.map(({ note }) => note);

  removeBookmark(2, 255, i18n.t);
  expect([left(), shownAlerts]).toEqual([['For my mother'], []]);
  removeBookmark(2, 268, i18n.t);
  pressAlertButton('Cancel');
  expect(left()).toEqual(['For my mother']);
  removeBookmark(2, 268, i18n.t);
  pressAlertButton('Delete');
  expect(left()).toEqual([]);
});
