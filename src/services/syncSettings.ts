import { isOnMobileData } from '@/platform/network';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { DAY_MS } from '@/utils/wallClock';

export interface SyncPrefs {
  /** Holds back the uploads that nobody asked for while they would use mobile data. */
  wifiOnly: boolean;
  /** Whether there are such uploads at all. */
  autoSync: boolean;
}

export const syncSettings = createStoredRecord<SyncPrefs>({
  key: '@kestrun_sync_prefs',
  parse: (stored) =>
    isRecord(stored) ? { wifiOnly: stored.wifiOnly !== false, autoSync: stored.autoSync !== false } : undefined,
  empty: () => ({ wifiOnly: true, autoSync: true }),
});

/** Whether it is time for an upload that nobody asked for. */
export async function isSyncDue(lastSyncTime: string | null): Promise<boolean> {
  // A clock that was set back counts as due as well.
  const isFresh = lastSyncTime !== null && Math.abs(Date.now() - Date.parse(lastSyncTime)) < DAY_MS;
  if (isFresh) return false;
  const { autoSync, wifiOnly } = await syncSettings.read();
  return autoSync && !(wifiOnly && (await isOnMobileData()));
}
