import { type Bookmark, type BookmarkCollection, createDefaultCollections, keyOf, withChanges } from './bookmarkRecords';
import { joinNotes, lacksEditOf } from './noteVersions';

/** When something was deleted, by its id. */
export type Deletions = Readonly<Record<string, number>>;

/** All marks of one side, as phone and backend exchange them. */
export interface BookmarkSyncPayload {
  bookmarks: readonly Bookmark[];
  collections: readonly BookmarkCollection[];
  /** On the phone only those that the backend hasn't yet been told of. */
  deletions: Deletions;
}

interface Dated {
  id: string;
  updatedAt: number;
}

/** Of two versions of a field the newer one. Phones that changed it at the same moment must agree, too. */
const isNewer = (at: number, value: string | null, otherAt: number, other: string | null) =>
  at > otherAt || (at === otherAt && (value ?? '') > (other ?? ''));

const VERSION = ['updatedAt', 'notedAt', 'filedAt', 'note', 'collectionId'] as const;

const notedAtOf = ({ notedAt, updatedAt }: Bookmark) => notedAt ?? updatedAt;

/** The later note. If it was written without knowledge of the other, both: as a new version, which replaces them. */
function noteOfBoth(mine: Bookmark, theirs: Bookmark) {
  const [earlier, later] = isNewer(notedAtOf(theirs), theirs.note, notedAtOf(mine), mine.note) ? [mine, theirs] : [theirs, mine];
  if (later.noteLog && lacksEditOf(later, earlier)) return { ...joinNotes(earlier, later), notedAt: notedAtOf(later) + 1 };
  return { note: later.note, noteLog: later.noteLog, notedAt: notedAtOf(later) };
}

/** One bookmark, as two sides know it. */
function joinVersions(mine: Bookmark, theirs: Bookmark): Bookmark {
  // Most bookmarks are the same on both sides, and there may be thousands.
  if (VERSION.every((name) => mine[name] === theirs[name])) return mine;
  const { filedAt = mine.updatedAt } = mine;
  const { filedAt: theirFiledAt = theirs.updatedAt } = theirs;
  const { notedAt, ...noted } = noteOfBoth(mine, theirs);
  return {
    ...mine,
    ...noted,
    collectionId: isNewer(theirFiledAt, theirs.collectionId, filedAt, mine.collectionId) ? theirs.collectionId : mine.collectionId,
    updatedAt: Math.max(mine.updatedAt, theirs.updatedAt, notedAt),
    ...((mine.notedAt ?? theirs.notedAt) !== undefined && { notedAt, filedAt: Math.max(filedAt, theirFiledAt) }),
  };
}

const joinCollections = (mine: BookmarkCollection, theirs: BookmarkCollection): BookmarkCollection =>
  isNewer(theirs.updatedAt, JSON.stringify(theirs), mine.updatedAt, JSON.stringify(mine))
    ? { ...mine, ...theirs, createdAt: mine.createdAt }
    : mine;

/** Bookmarks of earlier versions have an id of their own on each phone: the backend's then counts. */
function withSentIds(local: readonly Bookmark[], sent: readonly Bookmark[]): Bookmark[] {
  const known = new Map(sent.map((bookmark) => [keyOf(bookmark), bookmark]));
  return local.map((bookmark) => {
    const same = known.get(keyOf(bookmark));
    const isSame = same && bookmark.notedAt === undefined && bookmark.createdAt <= same.updatedAt;
    return isSame && same.id !== bookmark.id ? { ...bookmark, id: same.id } : bookmark;
  });
}

function joinLists<T extends Dated>(local: readonly T[], sent: readonly T[], join: (mine: T, theirs: T) => T): T[] {
  const joined = new Map<string, T>();
  // The phone itself may have two versions: one has waited here for its member, one has come from another account.
  for (const theirs of [...local, ...sent]) {
    const mine = joined.get(theirs.id);
    joined.set(theirs.id, mine ? join(mine, theirs) : theirs);
  }
  return [...joined.values()];
}

/**
 * Makes one of two bookmarks that a verse got on two phones. Every phone that does so gets the same one: otherwise they
 * would go on sending each other new versions.
 */
function joinTwins(a: Bookmark, b: Bookmark): Bookmark {
  const [first, second] = a.createdAt < b.createdAt || (a.createdAt === b.createdAt && a.id < b.id) ? [a, b] : [b, a];
  const updatedAt = Math.max(a.updatedAt, b.updatedAt) + 1;
  const { note, noteLog } = joinNotes(first, second);
  const collectionId = first.collectionId ?? second.collectionId;
  return {
    ...first,
    surahName: first.surahName || second.surahName,
    arabicText: first.arabicText || second.arabicText,
    note,
    noteLog: { ...noteLog, [second.id]: updatedAt },
    collectionId,
    updatedAt,
    // `notedAt` is only just later than the first one's: an edit of that may still wait on some phone, and must win.
    ...(first.notedAt !== undefined && {
      notedAt: first.notedAt + 1,
      filedAt: collectionId === first.collectionId ? first.filedAt : updatedAt,
    }),
  };
}

/** One bookmark for each verse. The others count as deleted, in the version that went into it. */
function withoutTwins(bookmarks: readonly Bookmark[]): { single: Bookmark[]; twins: Record<string, number> } {
  const single = new Map<string, Bookmark>();
  const twins: Record<string, number> = {};
  for (const bookmark of bookmarks) {
    const other = single.get(keyOf(bookmark));
    const joined = other ? joinTwins(other, bookmark) : bookmark;
    for (const { id, updatedAt } of other ? [other, bookmark] : []) if (id !== joined.id) twins[id] = updatedAt;
    single.set(keyOf(bookmark), joined);
  }
  return { single: [...single.values()], twins };
}

const isSame = <T extends object>(a: T, b: T) =>
  Object.keys({ ...a, ...b }).every((name) => a[name as keyof T] === b[name as keyof T]);

/** The former items, and the former list, where nothing has changed: then nobody draws them anew, nor writes them. */
function unlessSame<T extends Dated>(merged: readonly T[], local: readonly T[]): readonly T[] {
  const known = new Map(local.map((item) => [item.id, item]));
  const items = merged.map((item) => {
    const former = known.get(item.id);
    return former && former !== item && isSame(former, item) ? former : item;
  });
  return items.length === local.length && items.every((item, index) => item === local[index]) ? local : items;
}

/**
 * The phone's marks together with the backend's. What was deleted on one side goes on the other, too, unless it was
 * changed there afterwards.
 */
export function mergeMarks(local: BookmarkSyncPayload, sent: BookmarkSyncPayload): BookmarkSyncPayload {
  const isKept = ({ id, updatedAt }: Dated) => {
    const deletedAt = Math.max(Number(local.deletions[id]) || 0, Number(sent.deletions[id]) || 0);
    return !deletedAt || deletedAt < updatedAt;
  };
  const collections = joinLists(local.collections, sent.collections, joinCollections).filter(isKept);
  const bookmarks = joinLists(withSentIds(local.bookmarks, sent.bookmarks), sent.bookmarks, joinVersions);
  const kept = bookmarks.filter(isKept);
  // Nobody has deleted a twin that went into another bookmark: what was written in it meanwhile follows it there.
  const isLateTwin = (twin: Bookmark) => !isKept(twin) && kept.some((other) => other.noteLog?.[twin.id] && lacksEditOf(other, twin));
  const { single, twins } = withoutTwins([...kept, ...bookmarks.filter(isLateTwin)]);
  const isGone = (id: string | null) => id !== null && !collections.some((collection) => collection.id === id);
  const filed = single.map((bookmark) => (isGone(bookmark.collectionId) ? { ...bookmark, collectionId: null } : bookmark));
  return {
    bookmarks: unlessSame(filed, local.bookmarks),
    collections: unlessSame(collections, local.collections),
    deletions: Object.keys(twins).length > 0 ? { ...local.deletions, ...twins } : local.deletions,
  };
}

/** Whether the backend lacks one of the bookmarks, or has its note in an earlier version. */
export function isAhead(local: readonly Bookmark[], sent: readonly Bookmark[]): boolean {
  const times = new Map(sent.map((bookmark) => [bookmark.id, notedAtOf(bookmark)]));
  return local.some((bookmark) => notedAtOf(bookmark) > (times.get(bookmark.id) ?? -1));
}

/** Marks made before the stored ones had been read, together with those. */
export function joinBookmarks(made: readonly Bookmark[], stored: readonly Bookmark[]): Bookmark[] {
  const changes = new Map(made.map((bookmark) => [keyOf(bookmark), bookmark]));
  const known = stored.map((bookmark) => {
    const change = changes.get(keyOf(bookmark));
    if (!change) return bookmark;
    // A second stored bookmark of the same verse stays as it is.
    changes.delete(keyOf(bookmark));
    const { note, collectionId } = change;
    return withChanges(bookmark, { ...(note && { note }), ...(collectionId && { collectionId }) });
  });
  return [...changes.values(), ...known];
}

/** The default collections are always there. */
export function withDefaults(collections: readonly BookmarkCollection[]): BookmarkCollection[] {
  const missing = createDefaultCollections().filter(({ id }) => !collections.some((other) => other.id === id));
  return [...collections, ...missing];
}
