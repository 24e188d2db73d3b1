import type { Dated, RecordKinds, Records } from './records.ts';

type Bookmarks = RecordKinds['bookmarks'];
type Verse = { surahNumber?: unknown; verseNumber?: unknown };
type Marked = Dated & { createdAt?: number; note?: string; collectionId?: string | null };

/** Each verse has one bookmark, whatever its id. */
const verseOf = (bookmark: Dated) => {
  const { surahNumber, verseNumber } = bookmark as Verse;
  return surahNumber && verseNumber ? `${surahNumber}:${verseNumber}` : bookmark.id;
};

function newest(keyOf: (item: Dated) => string, mine: Dated[], theirs: Dated[]): Dated[] {
  const merged = new Map(mine.map((item) => [keyOf(item), item]));
  for (const item of theirs) {
    const known = merged.get(keyOf(item));
    if (!known) merged.set(keyOf(item), item);
    else if ((item.updatedAt ?? 0) > (known.updatedAt ?? 0)) merged.set(keyOf(item), over(known, item));
  }
  return [...merged.values()];
}

/** A verse that a guest has marked without knowing the account's bookmark keeps the note and the collection of that. */
function over(older: Marked, newer: Marked): Marked {
  const { createdAt = 0, updatedAt = 0, note, collectionId } = newer;
  if (createdAt <= (older.updatedAt ?? 0)) return newer;
  return {
    ...newer,
    note: note || older.note,
    collectionId: collectionId ?? older.collectionId,
    createdAt: older.createdAt,
    // Else the guest's phone would take its own version for as new.
    updatedAt: updatedAt + 1,
  };
}

const withoutNull = (values: object) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null));

/** Gives an account what a guest's phone has stored here; where both have something, the newer side wins. */
export function moveGuest(records: Records, guest: string, account: string) {
  const theirs = records.all(guest);

  if (theirs.bookmarks) {
    const mine: Bookmarks = records.read(account, 'bookmarks') ?? {
      bookmarks: [],
      collections: [],
    };
    records.write(account, 'bookmarks', {
      ...mine,
      bookmarks: newest(verseOf, mine.bookmarks, theirs.bookmarks.bookmarks),
      collections: newest(({ id }) => id, mine.collections, theirs.bookmarks.collections),
    });
  }

  if (theirs.readingProgress) {
    const merged = { ...records.read(account, 'readingProgress') };
    for (const [surah, read] of Object.entries(theirs.readingProgress)) {
      if ((read.at ?? 0) >= (merged[surah]?.at ?? 0)) merged[surah] = read;
    }
    records.write(account, 'readingProgress', merged);
  }

  if (theirs.prayerPreferences) {
    const mine = records.read(account, 'prayerPreferences') ?? {};
    const isNewer =
      records.savedAt(guest, 'prayerPreferences') >= records.savedAt(account, 'prayerPreferences');
    const [older, newer] = isNewer
      ? [mine, theirs.prayerPreferences]
      : [theirs.prayerPreferences, mine];
    // Null means that nothing was chosen there.
    records.write(account, 'prayerPreferences', { ...older, ...withoutNull(newer) });
  }

  for (const kind of ['bookmarks', 'readingProgress', 'prayerPreferences'] as const) {
    records.remove(guest, kind);
  }
}
