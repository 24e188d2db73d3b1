import { isOnMobileData } from '@/platform/network';
import { createSettingsRecord } from '@/storage/settingsRecord';
import { MINUTE_MS } from '@/utils/wallClock';

export interface SyncPrefs {
  /** Holds back the exchanges that nobody asked for while they would use mobile data. */
  wifiOnly: boolean;
  /** Whether there are such exchanges at all. */
  autoSync: boolean;
}

export const DEFAULT_SYNC_PREFS: SyncPrefs = { wifiOnly: true, autoSync: true };

export const syncSettings = createSettingsRecord('@kestrun_sync_prefs', DEFAULT_SYNC_PREFS);

/** Whether records may go out and come in now, though nobody has asked for it. Whatever sends them asks this first. */
export async function mayExchange(): Promise<boolean> {
  const { autoSync, wifiOnly } = await syncSettings.read();
  return autoSync && !(wifiOnly && (await isOnMobileData()));
}

/** Between two looks for what the member's other phones have marked. */
const LOOK_AGAIN_MS = 5 * MINUTE_MS;

/** Whether it is time for an exchange that nobody asked for. */
export async function isSyncDue(lastSyncTime: string | null): Promise<boolean> {
  // A clock that was set back counts as due as well.
  const isFresh = lastSyncTime !== null && Math.abs(Date.now() - Date.parse(lastSyncTime)) < LOOK_AGAIN_MS;
  return !isFresh && mayExchange();
}
