import { digestOf } from '@/platform/digest';
import type { BookmarkSyncPayload } from '@/stores/bookmarkMerge';
import type { Bookmark } from '@/stores/bookmarkRecords';
import { isRecord } from '@/utils/json';
import { finishGuestDeletion } from './guestDeletion';
import { ownFetch } from './ownFetch';

const TIMEOUT_MS = 10_000;
/** In characters each millisecond: thousands of notes need their time. */
const SLOWEST_UPLOAD = 20;

type Held = readonly Partial<Record<keyof Bookmark, unknown>>[];

/** By all that two versions of a bookmark can differ in. The backend works out the same. */
const digestOfAll = (bookmarks: Held): Promise<string> =>
  digestOf(
    bookmarks
      .map(({ id, note, collectionId, updatedAt, notedAt, filedAt }) => JSON.stringify([id, note, collectionId, updatedAt, notedAt, filedAt]))
      .sort()
      .join('\n'),
  );

/** What the backend had when it was last heard of. */
let held: Held | undefined;

/**
 * What the backend holds for the user, as it was sent. It is told which bookmarks are known here, and sends its own only
 * if they differ: there may be thousands. Since these are compared, it matters neither whose they are nor what got lost.
 */
export async function fetchBookmarks(local: readonly Bookmark[]): Promise<Record<keyof BookmarkSyncPayload, unknown>> {
  await finishGuestDeletion();
  const known = held ?? local;
  const digest = known.length > 0 && (await digestOfAll(known).catch(() => ''));
  const [data, collections] = await Promise.all(
    [`/user/bookmarks${digest ? `?known=${digest}` : ''}`, '/user/bookmarks/collections'].map((path) => ownFetch(path, {}, TIMEOUT_MS)),
  );
  const { isKnown, deletions, ...sent } = isRecord(data) ? data : {};
  const bookmarks = isKnown === true ? known : sent.bookmarks;
  held = Array.isArray(bookmarks) ? bookmarks.filter(isRecord) : undefined;
  return { bookmarks, collections, deletions };
}

/** Replaces what the backend holds, but for the deletions, which it gathers; rejects unless it took it. */
export async function sendBookmarks(marks: BookmarkSyncPayload): Promise<void> {
  const body = JSON.stringify(marks);
  await ownFetch('/user/bookmarks/sync', { method: 'POST', body }, TIMEOUT_MS + body.length / SLOWEST_UPLOAD);
  held = marks.bookmarks;
}
