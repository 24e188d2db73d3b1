import { isRecord } from '@/utils/json';
import { overDefaults } from '@/utils/likeDefaults';
import { createStoredRecord, type StoredRecord } from './storedRecord';

/** A stored record whose missing and damaged fields have their defaults. Fields that it doesn't know stay in it. */
export const createSettingsRecord = <T extends object>(key: string, defaults: Readonly<T>): StoredRecord<T> =>
  createStoredRecord<T>({
    key,
    parse: (stored) => (isRecord(stored) ? overDefaults(defaults, stored) : undefined),
    empty: () => ({ ...defaults }),
  });
