import { createStoredRecord } from '@/storage/storedRecord';

/**
 * Whether the backend takes an account's records and never gives them back, as it told when it last got some. Then this
 * phone holds the only copy that its user can reach.
 */
export const oneWayBackup = createStoredRecord<boolean>({
  key: '@kestrun_one_way_backup_v1',
  parse: (stored) => stored === true,
  empty: () => false,
});
