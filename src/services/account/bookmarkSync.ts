import { digestOf } from '@/platform/digest';
import type { BookmarkSyncPayload } from '@/stores/bookmarkMerge';
import type { Bookmark } from '@/stores/bookmarkRecords';
import { isRecord } from '@/utils/json';
import { finishDeletions } from './deletions';
import { ownFetch } from './ownFetch';

const TIMEOUT_MS = 10_000;
/** In characters each millisecond: thousands of notes need their time. */
const SLOWEST_UPLOAD = 20;

type Held = readonly Partial<Record<keyof Bookmark, unknown>>[];

/** All that two versions of a bookmark can differ in. */
const versionOf = ({ id, note, collectionId, updatedAt, notedAt, filedAt }: Held[number]) =>
  JSON.stringify([id, note, collectionId, updatedAt, notedAt, filedAt]);

/** The backend works out the same. */
const digestOfAll = (bookmarks: Held): Promise<string> => digestOf(bookmarks.map(versionOf).sort().join('\n'));

/** All marks as the backend has sent them. */
export type SentMarks = Record<keyof BookmarkSyncPayload, unknown>;

/** The backend's bookmarks, as far as this phone knows. */
let held: Held | undefined;

/**
 * What the backend holds for the user, as it was sent. It is told which bookmarks are known here, and sends its own only
 * if they differ: there may be thousands. That stays right after another member's sign-in, or if either side has lost some.
 */
export async function fetchBookmarks(local: readonly Bookmark[]): Promise<SentMarks> {
  await finishDeletions();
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

/** Brings the backend, which has just sent its own, to what this phone has; rejects unless it took it. */
export async function sendBookmarks(marks: BookmarkSyncPayload, theirs: SentMarks): Promise<void> {
  // Only a backend that joins lists tells of deletions. For any other, what a list lacks is deleted.
  const known = isRecord(theirs.deletions) && Array.isArray(theirs.bookmarks) ? theirs.bookmarks.filter(isRecord) : [];
  const versions = new Set(known.map(versionOf));
  const body = JSON.stringify({ ...marks, bookmarks: marks.bookmarks.filter((bookmark) => !versions.has(versionOf(bookmark))) });
  await ownFetch('/user/bookmarks/sync', { method: 'POST', body }, TIMEOUT_MS + body.length / SLOWEST_UPLOAD);
  held = marks.bookmarks;
}
