import type { DatabaseSync } from 'node:sqlite';
import type { JsonObject } from '../http/input.ts';
import { transaction } from './database.ts';

/** What the app takes back on a new phone. */
const RETURNED = [
  'prayerTracking',
  'tasbihData',
  'fastingState',
  'mosqueFavorites',
  'readingProgress',
] as const;
const NO_CATEGORIES = ['guestDeviceId', 'migratedAt', 'deletedAt'];

export type Backups = ReturnType<typeof backupsIn>;

/**
 * The last upload of each phone of an account. A phone whose user has deleted its records begins a new one: what it
 * had before can still be taken back at a sign-in.
 */
export function backupsIn(database: DatabaseSync) {
  const upsert = database.prepare(`
    INSERT INTO backups (account, device, category, value, savedAt) VALUES (?, ?, ?, ?, ?)
    ON CONFLICT DO UPDATE SET value = excluded.value, savedAt = excluded.savedAt`);
  const select = database.prepare(`
    SELECT device, value FROM backups
    WHERE account = :account AND category = :category AND NOT (device = :device AND savedAt >= :since)
    ORDER BY savedAt DESC`);
  // No header holds a line break, so no phone's id does.
  const nameOf = (device: string, { deletedAt }: JsonObject) =>
    typeof deletedAt === 'string' ? `${device}\n${deletedAt}` : device;

  return {
    /**
     * Those records that the app can take back, from whichever phone sent last: the newest, then those from before
     * its user deleted them. What this phone has sent since it signed in doesn't count: its first upload may come
     * twice, when the reply got lost.
     */
    newest(account: string, phone: { device: string; since: number }, upload: JsonObject) {
      const device = nameOf(phone.device, upload);
      const found = RETURNED.map((category) => {
        const rows = select.all({ account, category, since: phone.since, device });
        const phoneOf = (row?: (typeof rows)[number]) => String(row?.device).split('\n')[0];
        const ofNewest = rows.filter((row) => phoneOf(row) === phoneOf(rows[0]));
        return [category, ofNewest.map(({ value }) => JSON.parse(String(value)) as unknown)] as const;
      });
      return Object.fromEntries(found.filter(([, values]) => values.length > 0));
    },
    /** Returns what was kept. A phone that holds nothing of a kind leaves the earlier record alone. */
    save(account: string, phone: string, upload: JsonObject, now: number): string[] {
      const device = nameOf(phone, upload);
      const categories = Object.keys(upload).filter(
        (name) => !NO_CATEGORIES.includes(name) && upload[name] !== null,
      );
      transaction(database, () => {
        for (const category of categories) {
          upsert.run(account, device, category, JSON.stringify(upload[category]), now);
        }
      });
      return categories;
    },
  };
}
