import { isOnMobileData } from '@/platform/network';
import { storage } from '@/platform/storage';
import { createSettingsRecord } from '@/storage/settingsRecord';
import { DAY_MS, HOUR_MS } from '@/utils/wallClock';

export interface SyncPrefs {
  /** Holds back the exchanges that nobody asked for while they would use mobile data. */
  wifiOnly: boolean;
  /** Whether there are such exchanges at all. */
  autoSync: boolean;
}

export const DEFAULT_SYNC_PREFS: SyncPrefs = { wifiOnly: true, autoSync: true };

export const syncSettings = createSettingsRecord('@kestrun_sync_prefs', DEFAULT_SYNC_PREFS);

/** Who never has Wi-Fi would lose years of marks with their phone. An exchange takes less than half a megabyte. */
const LONGEST_WITHOUT_WIFI_MS = 7 * DAY_MS;

/** Whether it is time for an exchange that nobody asked for. */
export async function isSyncDue(lastSyncTime: string | null): Promise<boolean> {
  // A clock that was set back counts as due as well.
  const age = lastSyncTime === null ? Infinity : Math.abs(Date.now() - Date.parse(lastSyncTime));
  if (age < HOUR_MS) return false;
  const { autoSync, wifiOnly } = await syncSettings.read();
  if (!autoSync || !wifiOnly || !(await isOnMobileData())) return autoSync;
  const isChosen = (await storage.getItem(syncSettings.key)) !== null;
  return !isChosen && age >= LONGEST_WITHOUT_WIFI_MS;
}
