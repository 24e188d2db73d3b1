import type { LanguageCode } from '@/i18n';
import { storage } from '@/platform/storage';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import { ownFetch } from './account/ownFetch';
import { isRefused } from './apiClient';

/** What the backend should know of the user's choices; null where nothing was chosen. */
export interface PrayerPreferences {
  calculationMethod?: string | null;
  madhab?: string | null;
  language?: LanguageCode | null;
}

interface PrefsSyncQueueEntry {
  payload: PrayerPreferences;
  /** ISO date and time. */
  queuedAt: string;
}

const PATH = '/user/prayer-preferences';
const FIRST_SYNC_KEY = '@prayer_prefs_sync_version';
const FIRST_SYNC_VERSION = 'v1';

/** Changes that the backend hasn't accepted yet, oldest first. */
const unsent = createStoredRecord<PrefsSyncQueueEntry[]>({
  key: '@prayer_prefs_sync_queue_v1',
  parse: (stored) =>
    Array.isArray(stored)
      ? stored.filter((entry): entry is PrefsSyncQueueEntry => isRecord(entry) && isRecord(entry.payload))
      : undefined,
  empty: () => [],
});

// Requests go out one at a time, or an older choice could arrive at the backend after a newer one.
const inTurn = createTaskQueue();

const isSame = (a: PrefsSyncQueueEntry, b: PrefsSyncQueueEntry) => JSON.stringify(a) === JSON.stringify(b);

const withoutFields = (payload: PrayerPreferences, fields: PrayerPreferences): PrayerPreferences =>
  Object.fromEntries(Object.entries(payload).filter(([name]) => !(name in fields)));

const isEmpty = (payload: PrayerPreferences) => Object.keys(payload).length === 0;

/** Adds a change in place of the older ones that it covers wholly. */
async function enqueueSync(payload: PrayerPreferences): Promise<PrefsSyncQueueEntry> {
  const entry = { payload, queuedAt: new Date().toISOString() };
  await unsent
    .update((entries) => [...entries.filter((older) => !isEmpty(withoutFields(older.payload, payload))), entry])
    .catch(() => undefined);
  return entry;
}

/** Sends a change. What it told the backend must not be told again in an older form, so its fields leave the queue. */
async function send(sent: PrefsSyncQueueEntry): Promise<boolean> {
  try {
    await ownFetch(PATH, { method: 'PUT', body: JSON.stringify(sent.payload) });
  } catch {
    return false;
  }
  await unsent
    .update((entries) => {
      const position = entries.findIndex((entry) => isSame(entry, sent));
      return entries
        .map((entry, index) =>
          index <= position ? { ...entry, payload: withoutFields(entry.payload, sent.payload) } : entry,
        )
        .filter((entry) => !isEmpty(entry.payload));
    })
    .catch(() => undefined);
  return true;
}

/** Tells the backend a choice; false if that has to wait for the next start. */
export async function syncPrayerPreferences(patch: PrayerPreferences): Promise<boolean> {
  // Queued before it is sent: on a dead network the user may well close the app before the request has failed.
  const entry = await enqueueSync(patch);
  return inTurn(() => send(entry));
}

/** Sends what earlier runs of the app couldn't. */
export async function flushSyncQueue(): Promise<void> {
  const entries = await unsent.read().catch(() => []);
  for (const entry of entries) {
    await inTurn(async () => {
      // Meanwhile the user may have chosen anew.
      const isWaiting = (await unsent.read()).some((waiting) => isSame(waiting, entry));
      if (isWaiting) await send(entry);
    }).catch(() => undefined);
  }
}

/** Tells the backend once what an installation had chosen before choices were sent. */
export async function firstLaunchSyncIfNeeded(readPreferences: () => Promise<PrayerPreferences>): Promise<void> {
  try {
    if ((await storage.getItem(FIRST_SYNC_KEY)) === FIRST_SYNC_VERSION) return;
    const preferences = await readPreferences();
    const isChosen = Object.values(preferences).some((value) => value !== null && value !== undefined);
    if (isChosen && !(await syncPrayerPreferences(preferences))) return;
    await storage.setItem(FIRST_SYNC_KEY, FIRST_SYNC_VERSION);
  } catch {
    // The next start tries again to tell the backend.
  }
}

/** What the backend holds; null when it can't be had. */
export async function fetchPrayerPreferences(): Promise<PrayerPreferences | null> {
  try {
    return await ownFetch<PrayerPreferences>(PATH);
  } catch {
    return null;
  }
}

/**
 * As `fetchPrayerPreferences`, but nothing where the backend refuses to tell. After null it may tell the next time: without the
 * user's method adhans come at other times.
 */
export const fetchAccountPreferences = (): Promise<PrayerPreferences | null> =>
  ownFetch<PrayerPreferences | undefined>(PATH).then(
    (held) => held ?? {},
    (error: unknown) => (isRefused(error) ? {} : null),
  );
