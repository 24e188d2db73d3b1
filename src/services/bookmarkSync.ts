import type { Bookmark, BookmarkCollection } from '@/stores/bookmarkRecords';
import { isRecord } from '@/utils/json';
import { finishGuestDeletion } from './guestDeletion';
import { ownFetch } from './ownFetch';

const TIMEOUT_MS = 10_000;

/** What the backend holds for the user, as it was sent. */
export async function fetchBookmarks(): Promise<{ bookmarks: unknown; collections: unknown }> {
  await finishGuestDeletion();
  const [data, collections] = await Promise.all(
    ['/user/bookmarks', '/user/bookmarks/collections'].map((path) => ownFetch(path, {}, TIMEOUT_MS)),
  );
  return { bookmarks: isRecord(data) ? data.bookmarks : undefined, collections };
}

interface Lists {
  bookmarks: readonly Bookmark[];
  collections: readonly BookmarkCollection[];
}

/** Replaces what the backend holds; rejects unless it took it. */
export async function sendBookmarks(lists: Lists): Promise<void> {
  await ownFetch('/user/bookmarks/sync', { method: 'POST', body: JSON.stringify(lists) }, TIMEOUT_MS);
}
