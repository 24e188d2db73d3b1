import { joinMarks } from './bookmarks.ts';
import type { Records } from './records.ts';

const withoutNull = (values: object) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null));

/** Gives an account what a guest's phone has stored here; where both have something, the newer side wins. */
export function moveGuest(records: Records, guest: string, account: string) {
  const theirs = records.all(guest);

  if (theirs.bookmarks) {
    const mine = records.read(account, 'bookmarks') ?? { bookmarks: [], collections: [] };
    // Without the guest's deletions: those meant the guest's own bookmarks, not the account's.
    const { bookmarks, collections } = theirs.bookmarks;
    records.write(account, 'bookmarks', joinMarks(mine, { bookmarks, collections }));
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
