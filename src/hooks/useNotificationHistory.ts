// No screen leads here: see "On no screen" in docs/lookup.md.
import { i18n } from '@/i18n';
import { storage } from '@/platform/storage';
import {
  makeHistoryId,
  MOST_HISTORY_ENTRIES,
  notificationHistory,
  type NotificationActionTaken,
  type NotificationHistoryEntry,
} from '@/services/notificationHistory';
import { DAY_MS, midnightOf, wallClockAt } from '@/utils/wallClock';

export interface NotificationHistoryFilter {
  type?: string;
  prayerName?: string;
  /** From this time of day, so many days ago; 0 for all. */
  daysBack?: number;
}

interface Counts {
  sent: number;
  opened: number;
  actions: number;
}

export interface NotificationHistoryStats {
  totalSent: number;
  totalOpened: number;
  /** Whole percent, as `actionRate`. */
  openRate: number;
  actionsCount: Record<NotificationActionTaken, number>;
  actionRate: number;
  byType: Record<string, Counts>;
  byPrayer: Record<string, Counts>;
}

const percent = (part: number, whole: number) => (whole === 0 ? 0 : Math.round((part / whole) * 100));

const newestFirst = (entries: readonly NotificationHistoryEntry[]) =>
  [...entries].sort((a, b) => Date.parse(b.sentAt) - Date.parse(a.sentAt));

function countBy(entries: readonly NotificationHistoryEntry[], nameOf: (entry: NotificationHistoryEntry) => string | undefined) {
  const counts: Record<string, Counts> = {};
  for (const entry of entries) {
    const name = nameOf(entry);
    if (!name) continue;
    const { sent, opened, actions } = counts[name] ?? { sent: 0, opened: 0, actions: 0 };
    counts[name] = { sent: sent + 1, opened: opened + (entry.openedAt ? 1 : 0), actions: actions + (entry.actionTaken ? 1 : 0) };
  }
  return counts;
}

function statsOf(entries: readonly NotificationHistoryEntry[]): NotificationHistoryStats {
  const actionsCount = { prayed: 0, remind_later: 0, remind_limit: 0, dismissed: 0, opened: 0 };
  for (const { actionTaken } of entries) if (actionTaken && actionTaken in actionsCount) actionsCount[actionTaken]++;
  const totalOpened = entries.filter(({ openedAt }) => openedAt).length;
  const totalActions = Object.values(actionsCount).reduce((sum, count) => sum + count, 0);
  return {
    totalSent: entries.length,
    totalOpened,
    openRate: percent(totalOpened, entries.length),
    actionsCount,
    actionRate: percent(totalActions, totalOpened),
    byType: countBy(entries, ({ type }) => type),
    byPrayer: countBy(entries, ({ prayerName }) => prayerName),
  };
}

/** The label under which an entry stands. The week begins on Sunday. */
function labelOf({ sentAt }: NotificationHistoryEntry, today: number): string {
  const day = midnightOf(wallClockAt(Date.parse(sentAt)));
  if (day === today) return i18n.t('notificationHistory.today');
  if (day === today - DAY_MS) return i18n.t('notificationHistory.yesterday');
  const sunday = today - new Date(today).getUTCDay() * DAY_MS;
  return i18n.t(day >= sunday ? 'notificationHistory.thisWeek' : 'notificationHistory.older');
}

const loadHistory = () => notificationHistory.read().then(newestFirst, () => []);

async function getHistory({ type, prayerName, daysBack = 0 }: NotificationHistoryFilter = {}): Promise<NotificationHistoryEntry[]> {
  const from = daysBack > 0 ? Date.now() - daysBack * DAY_MS : -Infinity;
  return (await loadHistory()).filter(
    (entry) => (!type || entry.type === type) && (!prayerName || entry.prayerName === prayerName) && Date.parse(entry.sentAt) >= from,
  );
}

const changeEntry = async (id: string, change: (entry: NotificationHistoryEntry, now: string) => NotificationHistoryEntry) => {
  const now = new Date().toISOString();
  await notificationHistory
    .update((entries) => newestFirst(entries.map((entry) => (entry.id === id ? change(entry, now) : entry))))
    .catch(() => undefined);
};

const operations = {
  /** All entries, the newest first; none while they can't be read. */
  loadHistory,
  addNotification: async (entry: Omit<NotificationHistoryEntry, 'id'>): Promise<void> => {
    await notificationHistory
      .update((entries) => [{ ...entry, id: makeHistoryId() }, ...newestFirst(entries)].slice(0, MOST_HISTORY_ENTRIES))
      .catch(() => undefined);
  },
  markAsOpened: (id: string) => changeEntry(id, (entry, now) => ({ ...entry, openedAt: entry.openedAt ?? now })),
  markAction: (id: string, actionTaken: NotificationActionTaken) =>
    changeEntry(id, (entry, now) => ({ ...entry, actionTaken, openedAt: entry.openedAt ?? now })),
  getHistory,
  getStats: async (days = 30) => statsOf(await getHistory({ daysBack: days })),
  /** Whether something is stored that makes no sense: only clearing helps then. */
  isDamaged: () => notificationHistory.read().then(() => false, () => true),
  /** Rejects when the entries are still there. */
  clearHistory: () => storage.removeItem(notificationHistory.key),
  /** By labels such as "Today", in the order of the entries. */
  getHistoryGroupedByDate: async (filter?: NotificationHistoryFilter): Promise<Map<string, NotificationHistoryEntry[]>> => {
    const today = midnightOf(wallClockAt(Date.now()));
    const groups = new Map<string, NotificationHistoryEntry[]>();
    for (const entry of await getHistory(filter)) {
      const label = labelOf(entry, today);
      groups.set(label, [...(groups.get(label) ?? []), entry]);
    }
    return groups;
  },
};

/** What the app has announced, and what the user did with it. */
export const useNotificationHistory = () => operations;
