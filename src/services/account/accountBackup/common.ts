import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import type { OwnRecords } from './kinds';

/** What this phone and its account had in common when they last exchanged records. */
export interface Common {
  /** The account's version that this phone knows, by the account's own count; 0 before the first exchange. */
  joined: number;
  /** The account's records in that version: whatever lacks something of them has taken it back. */
  records: OwnRecords;
  /** What this phone had of them, unless that was all: its member has deleted the rest here alone. */
  shown?: OwnRecords;
  /** Under which ids it has sent its records since, and got no reply. */
  unheard: readonly string[];
}

export const NOTHING_YET: Common = { joined: 0, records: {}, unheard: [] };

export const commonRecord = createStoredRecord<Common>({
  key: '@kestrun_synced_v1',
  parse: (stored) =>
    isRecord(stored) && Number.isSafeInteger(stored.joined) && isRecord(stored.records)
      ? {
          joined: stored.joined as number,
          records: stored.records,
          ...(isRecord(stored.shown) && { shown: stored.shown }),
          unheard: Array.isArray(stored.unheard) ? stored.unheard.filter((id): id is string => typeof id === 'string') : [],
        }
      : undefined,
  empty: () => NOTHING_YET,
});

/** One queue for all that changes what both have in common, or the records themselves for another member. */
export const recordsInTurn = createTaskQueue();
