import { type Bookmark, type BookmarkCollection, createDefaultCollections, keyOf } from './bookmarkRecords';

/** When something was deleted, by the verse's key or the collection's id. */
export type Deletions = Readonly<Record<string, number>>;

export interface Marks {
  bookmarks: readonly Bookmark[];
  collections: readonly BookmarkCollection[];
  /** On the phone only those that the backend hasn't yet been told of. */
  deletions: Deletions;
}

interface Timed {
  updatedAt: number;
}

function mergeLists<T extends Timed>(
  local: readonly T[],
  sent: readonly T[],
  keyFor: (item: T) => string,
  join: (mine: T, theirs: T) => T,
): T[] {
  const merged = new Map(local.map((item) => [keyFor(item), item]));
  for (const theirs of sent) {
    const mine = merged.get(keyFor(theirs));
    merged.set(keyFor(theirs), mine ? join(mine, theirs) : theirs);
  }
  return [...merged.values()];
}

/** The newer version holds. But one made where the other wasn't known says nothing against its note and collection. */
function joinVersions(mine: Bookmark, theirs: Bookmark): Bookmark {
  if (mine.updatedAt === theirs.updatedAt) return mine;
  const [older, newer] = mine.updatedAt < theirs.updatedAt ? [mine, theirs] : [theirs, mine];
  const { note, collectionId, updatedAt } = newer;
  if (newer.createdAt <= older.updatedAt) return { ...mine, note, collectionId, updatedAt };
  return {
    ...mine,
    note: note || older.note,
    collectionId: collectionId ?? older.collectionId,
    createdAt: older.createdAt,
    updatedAt,
  };
}

/** The former list where nothing has changed: then nobody draws it anew, nor writes it. */
const unlessSame = <T>(merged: readonly T[], local: readonly T[]) =>
  merged.length === local.length && merged.every((item, index) => item === local[index]) ? local : merged;

/**
 * The phone's marks together with the backend's; of two versions the newer one wins.
 * What was deleted on one side goes on the other, too, unless it was changed there afterwards.
 */
export function mergeMarks(local: Marks & { _lastSyncedAt: number }, sent: Marks): Marks {
  const deletions = { ...local.deletions };
  const present = new Set([...sent.collections.map(({ id }) => id), ...sent.bookmarks.map(keyOf)]);
  // A mark that the backend hasn't heard of, or has again, can't be the one that was deleted there.
  const isKept = (key: string, { updatedAt }: Timed) =>
    updatedAt > local._lastSyncedAt || present.has(key) || !(Number(sent.deletions[key]) >= updatedAt);
  const isWanted = (key: string, { updatedAt }: Timed) => {
    const deletedAt = deletions[key];
    if (deletedAt === undefined) return true;
    if (updatedAt <= deletedAt) return false;
    delete deletions[key];
    return true;
  };
  const collections = mergeLists(
    local.collections.filter((collection) => isKept(collection.id, collection)),
    sent.collections.filter((collection) => isWanted(collection.id, collection)),
    ({ id }) => id,
    (mine, { createdAt: _, ...theirs }) => (mine.updatedAt < theirs.updatedAt ? { ...mine, ...theirs } : mine),
  );
  const bookmarks = mergeLists(
    local.bookmarks.filter((bookmark) => isKept(keyOf(bookmark), bookmark)),
    sent.bookmarks.filter((bookmark) => isWanted(keyOf(bookmark), bookmark)),
    keyOf,
    joinVersions,
  );
  const isGone = (id: string | null) => id !== null && !collections.some((collection) => collection.id === id);
  const filed = bookmarks.map((bookmark) => (isGone(bookmark.collectionId) ? { ...bookmark, collectionId: null } : bookmark));
  return {
    bookmarks: unlessSame(filed, local.bookmarks),
    collections: unlessSame(collections, local.collections),
    deletions: Object.keys(deletions).length < Object.keys(local.deletions).length ? deletions : local.deletions,
  };
}

/** Marks made before the stored ones had been read, together with those. */
export function joinBookmarks(made: readonly Bookmark[], stored: readonly Bookmark[]): Bookmark[] {
  const known = new Map(stored.map((bookmark) => [keyOf(bookmark), bookmark]));
  const added: Bookmark[] = [];
  for (const bookmark of made) {
    const earlier = known.get(keyOf(bookmark));
    if (!earlier) {
      added.push(bookmark);
      continue;
    }
    const { note, collectionId, updatedAt } = bookmark;
    known.set(keyOf(bookmark), {
      ...earlier,
      note: note || earlier.note,
      collectionId: collectionId ?? earlier.collectionId,
      updatedAt,
    });
  }
  return [...added, ...known.values()];
}

/** The default collections are always there. */
export function withDefaults(collections: readonly BookmarkCollection[]): BookmarkCollection[] {
  const missing = createDefaultCollections().filter(({ id }) => !collections.some((other) => other.id === id));
  return [...collections, ...missing];
}
