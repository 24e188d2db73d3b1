import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { type Bookmark, listOf, toBookmark } from './bookmarkRecords';

/** Bookmarks that earlier versions of the app kept; rejects when they can't be read. */
export async function readEarlierBookmarks(): Promise<Bookmark[]> {
  const [state, verses] = (await storage.getMany(['@kestrun_quran_state', '@bookmark_verses'])).map((text) =>
    parseJson(text ?? ''),
  );
  const toEarlier = (record: unknown) => {
    const bookmark = toBookmark(record);
    return bookmark && { ...bookmark, collectionId: null, updatedAt: Date.now() };
  };
  return [
    ...listOf(isRecord(state) ? state.bookmarks : undefined, toEarlier),
    ...listOf(verses, (verse) =>
      isRecord(verse)
        ? toEarlier({ ...verse, surahNumber: verse.surahId, verseNumber: verse.ayetNo, arabicText: verse.arapca })
        : undefined,
    ),
  ];
}
