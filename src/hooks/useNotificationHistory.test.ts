import { renderHook } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { storage } from '@/platform/storage';
import { logBatchToHistory, logToHistory, notificationHistory, type NotificationHistoryEntry } from '@/services/notificationHistory';
import { useNotificationHistory } from './useNotificationHistory';

let history: ReturnType<typeof useNotificationHistory>;
const keep = (entries: Partial<NotificationHistoryEntry>[]) =>
  storage.setItem(notificationHistory.key, JSON.stringify(entries.map((entry, index) => ({ id: `${index}`, type: 'prayer_time', ...entry }))));

beforeEach(async () => {
  // A Monday.
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 15, 0) });
  await i18n.changeLanguage('en');
  await storage.removeItem(notificationHistory.key);
  history = (await renderHook(useNotificationHistory)).result.current;
});
afterEach(() => jest.useRealTimers());

it('groups by day, the newest first, in a week that begins on Sunday', async () => {
  const at = (day: number, hour = 12) => new Date(2026, 2, day, hour).toISOString();
  await keep([{ sentAt: at(7) }, { sentAt: at(9, 9) }, { sentAt: at(9, 18) }, { sentAt: at(8) }]);
  const groups = await history.getHistoryGroupedByDate();
  expect([...groups].map(([label, entries]) => [label, entries.map(({ id }) => id)])).toEqual([
    ['Today', ['2', '1']],
    ['Yesterday', ['3']],
    ['Older', ['0']],
  ]);
  expect(await history.getHistory({ daysBack: 1 })).toHaveLength(2);
});

it('counts what was sent, opened and answered', async () => {
  const sentAt = new Date().toISOString();
  await keep(Array.from({ length: 20 }, () => ({ sentAt })));
  await Promise.all([logToHistory('prayer_reminder', 'prayed', 'ogle'), logToHistory('prayer_reminder', 'remind_limit', 'ogle')]);
  expect(await history.getStats()).toMatchObject({
    totalSent: 22,
    totalOpened: 2,
    openRate: 9,
    actionRate: 100,
    actionsCount: { prayed: 1, remind_limit: 1 },
    byPrayer: { ogle: { sent: 2, opened: 2, actions: 2 } },
  });
});

it('holds 500 entries, and nothing that an earlier plan had meant for later', async () => {
  const earlier = new Date(2026, 2, 9, 12).toISOString();
  const later = new Date(2026, 2, 9, 18).toISOString();
  await keep([{ sentAt: later }, ...Array.from({ length: 499 }, () => ({ sentAt: earlier }))]);
  await logBatchToHistory([{ type: 'prayer_time', title: 'new', body: '', prayerName: 'aksam', sentAt: later }]);
  const entries = await history.loadHistory();
  expect(entries).toHaveLength(500);
  expect(entries.filter(({ sentAt }) => sentAt === later).map(({ title }) => title)).toEqual(['new']);
});

it('leaves a list that makes no sense until it is cleared', async () => {
  await storage.setItem(notificationHistory.key, '{"no": "list"}');
  await logToHistory('prayer_time', 'opened', 'ogle');
  expect(await history.isDamaged()).toBe(true);
  expect(await storage.getItem(notificationHistory.key)).toBe('{"no": "list"}');
  await history.clearHistory();
  await logToHistory('prayer_time', 'opened', 'ogle');
  expect(await history.loadHistory()).toHaveLength(1);
});
