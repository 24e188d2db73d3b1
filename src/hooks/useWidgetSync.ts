// No screen leads here: see "On no screen" in docs/lookup.md.
import { useEffect, useState } from 'react';
import { APP_VERSION } from '@/constants/appInfo';
import { createSettingsRecord } from '@/storage/settingsRecord';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { messageOf } from '@/utils/messageOf';
import { MINUTE_MS } from '@/utils/wallClock';

type WidgetTheme = 'auto' | 'light' | 'dark';

export interface WidgetSyncSettings {
  enabled: boolean;
  autoRefreshMinutes: number;
  showStreak: boolean;
  showNextPrayerDetails: boolean;
  theme: WidgetTheme;
  lastSyncTime: string | null;
}

interface WidgetSyncState {
  isInitialized: boolean;
  /** ISO, as the next. */
  lastSyncTime: string | null;
  nextSyncTime: string | null;
  syncError: string | null;
}

interface WidgetPrayer {
  name: string;
  completed: boolean;
  /** Minutes. */
  remaining?: number;
}

export interface WidgetRecord {
  nextPrayer: unknown;
  todayPrayers: WidgetPrayer[];
  streak: number;
  lastUpdated: string;
  theme: Exclude<WidgetTheme, 'auto'>;
  appVersion: string;
}

export const DEFAULT_WIDGET_SYNC_SETTINGS: Readonly<WidgetSyncSettings> = {
  enabled: true,
  autoRefreshMinutes: 15,
  showStreak: true,
  showNextPrayerDetails: true,
  theme: 'auto',
  lastSyncTime: null,
};

const NEVER_SYNCED: Readonly<WidgetSyncState> = { isInitialized: false, lastSyncTime: null, nextSyncTime: null, syncError: null };

const settingsRecord = createSettingsRecord('@kestrun_widget_sync_settings', DEFAULT_WIDGET_SYNC_SETTINGS);
const stateRecord = createSettingsRecord('@kestrun_widget_sync_state', NEVER_SYNCED);
const dataRecord = createStoredRecord<WidgetRecord | null>({
  key: '@kestrun_widget_data',
  parse: (stored) => (isRecord(stored) && Array.isArray(stored.todayPrayers) ? (stored as unknown as WidgetRecord) : undefined),
  empty: () => null,
});

const loadSyncSettings = () => settingsRecord.read().catch(() => ({ ...DEFAULT_WIDGET_SYNC_SETTINGS }));
const loadState = () => stateRecord.read().catch(() => ({ ...NEVER_SYNCED }));
const loadWidgetData = () => dataRecord.read().catch(() => null);
const saveSyncSettings = async (settings: WidgetSyncSettings) => void (await settingsRecord.update(() => settings).catch(() => undefined));
const saveWidgetData = async (data: WidgetRecord) => void (await dataRecord.update(() => data).catch(() => undefined));

async function syncWidgetData(nextPrayer: unknown, todayPrayers: WidgetPrayer[], streak = 0, appVersion = APP_VERSION): Promise<void> {
  const { enabled, theme, autoRefreshMinutes } = await loadSyncSettings();
  if (!enabled) return;
  const now = Date.now();
  const lastUpdated = new Date(now).toISOString();
  try {
    const data = { nextPrayer, todayPrayers, streak, lastUpdated, theme: theme === 'auto' ? 'light' : theme, appVersion } as const;
    await dataRecord.update(() => data);
    const nextSyncTime = new Date(now + autoRefreshMinutes * MINUTE_MS).toISOString();
    await stateRecord.update(() => ({ isInitialized: true, lastSyncTime: lastUpdated, nextSyncTime, syncError: null }));
  } catch (error) {
    const syncError = messageOf(error) || 'Unknown error';
    await stateRecord.update((state) => ({ ...state, syncError })).catch(() => undefined);
  }
}

/** Syncs what was synced last, changed as given; without any it does nothing. */
async function syncAgain(change: (data: WidgetRecord) => WidgetRecord = (data) => data): Promise<void> {
  const data = await loadWidgetData();
  if (!data) return;
  const { nextPrayer, todayPrayers, streak, appVersion } = change(data);
  await syncWidgetData(nextPrayer, todayPrayers, streak, appVersion);
}

const withPrayer = (data: WidgetRecord, name: string | undefined, news: Partial<WidgetPrayer>): WidgetRecord => ({
  ...data,
  todayPrayers: data.todayPrayers.map((prayer) => (prayer.name === name ? { ...prayer, ...news } : prayer)),
});

const operations = {
  loadSyncSettings,
  saveSyncSettings,
  loadWidgetData,
  saveWidgetData,
  syncWidgetData,
  onPrayerCompleted: (name: string, streak: number) =>
    syncAgain((data) => ({ ...withPrayer(data, name, { completed: true }), streak })),
  onNotificationReceived: ({ prayer, remainingMinutes, streak }: { prayer?: string; remainingMinutes?: number; streak?: number }) =>
    syncAgain((data) => ({
      ...(remainingMinutes === undefined ? data : withPrayer(data, prayer, { remaining: remainingMinutes })),
      streak: streak ?? data.streak,
    })),
  updateTheme: async (theme: WidgetTheme): Promise<void> => {
    await saveSyncSettings({ ...(await loadSyncSettings()), theme });
    await syncAgain();
  },
  getLastSyncInfo: async () => {
    const { lastSyncTime, nextSyncTime, syncError } = await loadState();
    return { lastSyncTime, nextSyncTime, syncError };
  },
  isWidgetInitialized: async () => (await loadState()).isInitialized,
  DEFAULT_WIDGET_SYNC_SETTINGS,
};

/** A widget record of earlier versions, kept on the device alone; today's widgets live by `useWidgetDataSync`. */
export function useWidgetSync() {
  const [refresh] = useState(() => {
    let timer: ReturnType<typeof setInterval> | undefined;
    const stop = () => clearInterval(timer);
    return {
      stopAutoRefresh: stop,
      startAutoRefresh: async (): Promise<void> => {
        const { enabled, autoRefreshMinutes } = await loadSyncSettings();
        stop();
        if (enabled) timer = setInterval(() => void syncAgain(), autoRefreshMinutes * MINUTE_MS);
      },
    };
  });
  useEffect(() => refresh.stopAutoRefresh, [refresh]);
  return { ...operations, ...refresh };
}
