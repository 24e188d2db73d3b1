import type { DatabaseSync } from 'node:sqlite';
import type { JsonObject } from '../http/input.ts';
import { transaction } from './database.ts';

/** What the app takes back on a new phone. */
const RETURNED = ['prayerTracking', 'tasbihData', 'fastingState', 'mosqueFavorites'] as const;
const NO_CATEGORIES = ['guestDeviceId', 'migratedAt'];

export type Backups = ReturnType<typeof backupsIn>;

/** The last upload of each phone of an account. */
export function backupsIn(database: DatabaseSync) {
  const upsert = database.prepare(`
    INSERT INTO backups (account, device, category, value, savedAt) VALUES (?, ?, ?, ?, ?)
    ON CONFLICT DO UPDATE SET value = excluded.value, savedAt = excluded.savedAt`);
  const newest = database.prepare(`
    SELECT value FROM backups
    WHERE account = :account AND category = :category AND NOT (device = :device AND savedAt >= :since)
    ORDER BY savedAt DESC LIMIT 1`);
  return {
    /**
     * The newest of those records that the app can take back, from whichever phone. What this one has sent since it
     * signed in doesn't count: its first upload may come twice, when the reply got lost.
     */
    newest(account: string, phone: { device: string; since: number }): JsonObject {
      const found = RETURNED.map(
        (category) => [category, newest.get({ account, category, ...phone })] as const,
      );
      return Object.fromEntries(
        found.flatMap(([category, row]) =>
          row ? [[category, JSON.parse(String(row.value))]] : [],
        ),
      );
    },
    /** Returns what was kept. A phone that holds nothing of a kind leaves the earlier record alone. */
    save(account: string, device: string, upload: JsonObject, now: number): string[] {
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
