import { type Bookmark, type BookmarkCollection, createDefaultCollections, keyOf } from './bookmarkRecords';

/** When something was deleted, by the verse's key or the collection's id. */
export type Deletions = Readonly<Record<string, number>>;

export interface Marks {
  bookmarks: readonly Bookmark[];
  collections: readonly BookmarkCollection[];
  /** What the backend hasn't yet been told of. */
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

/**
 * The phone's marks together with the backend's; of two versions the newer one wins.
 * What was deleted here doesn't return, unless it was changed elsewhere afterwards.
 */
export function mergeMarks(local: Marks, sent: Pick<Marks, 'bookmarks' | 'collections'>): Marks {
  const deletions = { ...local.deletions };
  const isWanted = (key: string, { updatedAt }: Timed) => {
    const deletedAt = deletions[key];
    if (deletedAt === undefined) return true;
    if (updatedAt <= deletedAt) return false;
    delete deletions[key];
    return true;
  };
  const collections = mergeLists(
    local.collections,
    sent.collections.filter((collection) => isWanted(collection.id, collection)),
    ({ id }) => id,
    (mine, { createdAt: _, ...theirs }) => (mine.updatedAt < theirs.updatedAt ? { ...mine, ...theirs } : mine),
  );
  const bookmarks = mergeLists(
    local.bookmarks,
    sent.bookmarks
      .filter((bookmark) => isWanted(keyOf(bookmark), bookmark))
      .map((bookmark) => (deletions[bookmark.collectionId ?? ''] ? { ...bookmark, collectionId: null } : bookmark)),
    keyOf,
    joinVersions,
  );
  return { bookmarks, collections, deletions };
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
