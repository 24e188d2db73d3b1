import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';

export type NotificationActionTaken = 'prayed' | 'remind_later' | 'remind_limit' | 'opened' | 'dismissed';

export interface NotificationHistoryEntry {
  id: string;
  type: string;
  title: string;
  body: string;
  /** A prayer, or what kind of day it was about. */
  prayerName?: string;
  /** When it came, or is to come. In ISO form, as `openedAt`. */
  sentAt: string;
  openedAt?: string;
  actionTaken?: NotificationActionTaken;
}

export type PlannedEntry = Required<Pick<NotificationHistoryEntry, 'type' | 'title' | 'body' | 'prayerName' | 'sentAt'>>;

export const MOST_HISTORY_ENTRIES = 500;

const isEntry = (value: unknown): value is NotificationHistoryEntry =>
  isRecord(value) && typeof value.id === 'string' && typeof value.type === 'string' && typeof value.sentAt === 'string';

/** A list that makes no sense stays as it is, and rejects, until the user clears it. */
export const notificationHistory = createStoredRecord<NotificationHistoryEntry[]>({
  key: '@kestrun_notification_history',
  parse: (stored) => {
    if (!Array.isArray(stored)) throw new Error('The history makes no sense');
    return stored.filter(isEntry);
  },
  empty: () => [],
});

export const makeHistoryId = (position?: number) =>
  ['notif', Date.now(), ...(position === undefined ? [] : [position]), Math.random().toString(36).slice(2, 8)].join('-');

const add = (entries: NotificationHistoryEntry[], list: NotificationHistoryEntry[]) => [...entries, ...list].slice(0, MOST_HISTORY_ENTRIES);

/** Notes what the user did with a notification. Never rejects. */
export async function logToHistory(
  type: string,
  actionTaken: NotificationActionTaken,
  prayerName?: string,
  title = '',
  body = '',
): Promise<void> {
  const now = new Date().toISOString();
  const entry = { id: makeHistoryId(), type, title, body, prayerName, sentAt: now, openedAt: now, actionTaken };
  await notificationHistory.update((list) => add([entry], list)).catch(() => undefined);
}

/**
 * Notes what came and what is planned for today, in place of what an earlier plan had noted for later. Nothing stands
 * there twice. Never rejects.
 */
export async function logBatchToHistory(batch: readonly PlannedEntry[]): Promise<void> {
  const keyOf = ({ type, prayerName, sentAt }: Pick<NotificationHistoryEntry, 'type' | 'prayerName' | 'sentAt'>) => `${type} ${prayerName} ${sentAt}`;
  const isTold = new Set(batch.map(keyOf));
  const now = new Date().toISOString();
  await notificationHistory
    .update((list) => {
      const others = list.filter((entry) => entry.openedAt || (entry.sentAt <= now && !isTold.has(keyOf(entry))));
      return add(batch.map((entry, index) => ({ id: makeHistoryId(index), ...entry })).reverse(), others);
    })
    .catch(() => undefined);
}
