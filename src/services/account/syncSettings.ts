import { isOnMobileData } from '@/platform/network';
import { createSettingsRecord } from '@/storage/settingsRecord';
import { DAY_MS, MINUTE_MS } from '@/utils/wallClock';
import { oneWayBackup } from './oneWayBackup';

export interface SyncPrefs {
  /** Holds back the exchanges that nobody asked for while they would use mobile data. */
  wifiOnly: boolean;
  /** Whether records are exchanged though nobody asked for it. */
  autoSync: boolean;
  /** The user has been asked whether mobile data may be used, or has said so by themselves. */
  isMobileDataSettled: boolean;
}

export const DEFAULT_SYNC_PREFS: SyncPrefs = { wifiOnly: true, autoSync: true, isMobileDataSettled: false };

export const syncSettings = createSettingsRecord('@kestrun_sync_prefs', DEFAULT_SYNC_PREFS);

/**
 * Whether records may go out and come in now, though nobody has asked for it. Whatever sends them asks this first. `isFirst` stands
 * for what a sign-in has asked for: mobile data will do, or a new phone would stay empty, unless the user has said no.
 */
export async function mayExchange(isFirst = false): Promise<boolean> {
  const { autoSync, wifiOnly, isMobileDataSettled } = await syncSettings.read();
  const isWifiNeeded = wifiOnly && (isMobileDataSettled || !isFirst);
  return autoSync && !(isWifiNeeded && (await isOnMobileData()));
}

const WEEK_MS = 7 * DAY_MS;

/** A time far ahead, from before the clock was set back, counts as long ago. */
const isWithin = (ms: number, lastSyncTime: string | null) => lastSyncTime !== null && Math.abs(Date.now() - Date.parse(lastSyncTime)) < ms;

/** Whether to ask a member if mobile data may be used: nothing has gone out for a week, or ever, and the account could give it back. */
export async function isMobileDataInQuestion(lastSyncTime: string | null): Promise<boolean> {
  if (isWithin(WEEK_MS, lastSyncTime) || (await oneWayBackup.read())) return false;
  const { autoSync, wifiOnly, isMobileDataSettled } = await syncSettings.read();
  return autoSync && wifiOnly && !isMobileDataSettled && (await isOnMobileData());
}

/** Between two looks for what the member's other phones have marked. */
const LOOK_AGAIN_MS = 5 * MINUTE_MS;

/** Whether it is time for an exchange that nobody asked for. */
export const isSyncDue = async (lastSyncTime: string | null): Promise<boolean> => !isWithin(LOOK_AGAIN_MS, lastSyncTime) && mayExchange(lastSyncTime === null);
