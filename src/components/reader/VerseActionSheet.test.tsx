import { act, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import type { ContentVerse } from '@/services/contentApi';
import { type Bookmark, useBookmarkStore } from '@/stores/bookmarkStore';
import { VerseActionSheet } from './VerseActionSheet';
import { VerseFloatingToolbar } from './VerseFloatingToolbar';

test('the buttons that set a bookmark or take it back say whether the verse has one', async () => {
  const verse = { sure_id: 112, ayet_no: 2, sure_adi: 'Ikhlas', arapca: '' } as ContentVerse;
  const nothing = () => {};
  const actions = { onBookmark: nothing, onCollection: nothing, onNote: nothing, onCopy: nothing, onShare: nothing, onPlay: nothing, onRepeat: nothing, onMore: nothing };
  await render(
    <>
      <VerseActionSheet visible verse={verse} scheme="light" onClose={nothing} {...actions} />
      <VerseFloatingToolbar visible isBookmarked scheme="light" {...actions} />
    </>,
    { wrapper: ThemeProvider },
  );
  expect(screen.getAllByRole('button', { name: 'Bookmark', selected: true })).toHaveLength(1);
  await act(() => useBookmarkStore.setState({ bookmarks: [{ surahNumber: 112, verseNumber: 2 } as Bookmark] }));
  expect(screen.getAllByRole('button', { name: 'Bookmark', selected: true })).toHaveLength(2);
});
