import { MARKS } from '@/services/guestDataMigration';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import { isSame } from './joining';
import type { OwnRecords } from './kinds';

/** What this phone and its account had in common when they last exchanged records. */
export interface Common {
  /** The account's version that this phone knows, by the account's own count; 0 before the first exchange. */
  joined: number;
  /** Of which kinds of records: an update of the app may bring one that this phone was never told about. */
  kinds: readonly string[];
  /** The account's records in that version: whatever lacks something of them has taken it back. */
  records: OwnRecords;
  /** What this phone had of them, unless that was all: its member has deleted the rest here alone. */
  shown?: OwnRecords;
  /** Under which name it has sent its records since, and got no reply. */
  unheard?: string;
}

export const NOTHING_YET: Common = { joined: 0, kinds: MARKS, records: {} };

export const commonRecord = createStoredRecord<Common>({
  key: '@kestrun_synced_v1',
  parse: (stored) =>
    isRecord(stored) && Number.isSafeInteger(stored.joined) && isRecord(stored.records)
      ? {
          // With one more it asks for all of them again.
          joined: isSame(stored.kinds, MARKS) ? (stored.joined as number) : 0,
          kinds: MARKS,
          records: stored.records,
          ...(isRecord(stored.shown) && { shown: stored.shown }),
          ...(typeof stored.unheard === 'string' && { unheard: stored.unheard }),
        }
      : undefined,
  empty: () => NOTHING_YET,
});

/** One queue for all that changes what both have in common, or the records themselves for another member. */
export const recordsInTurn = createTaskQueue();
