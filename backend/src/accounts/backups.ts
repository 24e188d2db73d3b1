import type { DatabaseSync } from 'node:sqlite';
import type { JsonObject } from '../http/input.ts';
import { parseStored } from '../records/records.ts';
import { transaction } from './database.ts';

/** Earlier versions of the app send women's mode, too, which concerns nobody here. */
const PRIVATE = 'womenModeState';
/** What an upload says of itself; all else is what an account keeps. */
const ABOUT = ['guestDeviceId', 'migratedAt', 'joined', 'shared', 'uploads', PRIVATE];

type Row = { category: string; value: string; savedAt: number; upload: string };

const textsIn = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((text) => typeof text === 'string') : [];

const valuesOf = (rows: readonly Row[]) =>
  Object.fromEntries(rows.map(({ category, value }) => [category, parseStored(value)]));

/**
 * The last upload of each phone of an account; of each category the newest one counts. The README beside `src` says how
 * phones come to the same records.
 */
export function backupsIn(database: DatabaseSync) {
  const select = database.prepare('SELECT * FROM backups WHERE account = ? ORDER BY savedAt');
  const upsert = database.prepare(`
    INSERT INTO backups (account, device, category, value, savedAt, upload) VALUES (?, ?, ?, ?, ?, ?)
    ON CONFLICT DO UPDATE SET value = excluded.value, savedAt = excluded.savedAt, upload = excluded.upload`);
  const all = (account: string, device: string) => {
    const rows = select.all(account) as (Row & { device: string })[];
    return {
      newest: new Map(rows.map((row) => [row.category, row])),
      own: rows.filter((row) => row.device === device),
    };
  };

  return {
    /** Keeps what a phone has sent, if it was made from the newest version; otherwise tells what is new. */
    exchange(account: string, device: string, upload: JsonObject, now: number) {
      const joined = Number.isSafeInteger(upload.joined) ? Number(upload.joined) : 0;
      const shared = textsIn(upload.shared);
      const uploads = textsIn(upload.uploads);
      return transaction(database, () => {
        const { newest, own } = all(account, device);
        const rows = [...newest.values()];
        const version = Math.max(
          0,
          ...rows.map(({ category, savedAt }) => (shared.includes(category) ? savedAt : 0)),
        );
        const settings = valuesOf(joined ? [] : rows.filter(({ category }) => !shared.includes(category)));
        if (joined < version) {
          const isNews = ({ category, savedAt }: Row) =>
            shared.includes(category) && savedAt > joined;
          return {
            categories: [],
            joined: version,
            records: valuesOf(rows.filter(isNews)),
            own: valuesOf(own.filter((row) => isNews(row) && uploads.includes(row.upload))),
            settings,
          };
        }

        // A phone that holds nothing of a kind leaves what is there alone.
        const categories = Object.keys(upload).filter(
          (name) => !ABOUT.includes(name) && upload[name] !== null,
        );
        // A count that never goes back, as a clock may.
        const savedAt = Math.max(now, ...rows.map((row) => row.savedAt + 1));
        const changed = categories.filter(
          (name) => JSON.stringify(upload[name]) !== newest.get(name)?.value,
        );
        for (const name of changed) {
          const value = JSON.stringify(upload[name]);
          upsert.run(account, device, name, value, savedAt, uploads.at(-1) ?? '');
        }
        const isNewVersion = changed.some((name) => shared.includes(name));
        return { categories, joined: isNewVersion ? savedAt : version, settings };
      });
    },
  };
}
