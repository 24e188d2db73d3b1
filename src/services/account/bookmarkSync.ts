import type { Marks } from '@/stores/bookmarkMerge';
import { isRecord } from '@/utils/json';
import { finishGuestDeletion } from './guestDeletion';
import { ownFetch } from './ownFetch';

const TIMEOUT_MS = 10_000;
/** In characters each millisecond: thousands of notes need their time. */
const SLOWEST_UPLOAD = 20;

/** What the backend holds for the user, as it was sent. */
export async function fetchBookmarks(): Promise<Record<keyof Marks, unknown>> {
  await finishGuestDeletion();
  const [data, collections] = await Promise.all(
    ['/user/bookmarks', '/user/bookmarks/collections'].map((path) => ownFetch(path, {}, TIMEOUT_MS)),
  );
  const { bookmarks, deletions } = isRecord(data) ? data : {};
  return { bookmarks, collections, deletions };
}

/** Replaces what the backend holds, but for the deletions, which it gathers; rejects unless it took it. */
export async function sendBookmarks(marks: Marks): Promise<void> {
  const body = JSON.stringify(marks);
  await ownFetch('/user/bookmarks/sync', { method: 'POST', body }, TIMEOUT_MS + body.length / SLOWEST_UPLOAD);
}
