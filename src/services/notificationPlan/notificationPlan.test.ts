import { NOTIFICATION_SETTINGS_KEY, type NotificationSettingsRecord } from '@/constants/notificationSettings';
import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { loadAnew } from '@/platform/doubles/restart';
import { storage } from '@/platform/storage';
import { notificationHistory } from '@/services/notificationHistory';
import { DAY_MS } from '@/utils/wallClock';
import { cancelEveryNotification, planFrom, planNewDay, type PlanTimes, requestPlan, sendMessage } from '.';

const TIMES = { imsak: '05:42', gunes: '07:15', ogle: '12:42', ikindi: '15:52', aksam: '18:12', yatsi: '19:38' };
const NOW = Date.parse('2026-03-09T09:00Z');

const timesOf = (city: string, zone = 'Europe/Istanbul', hijriDate = ''): PlanTimes => ({
  days: Array.from({ length: 7 }, (_, index) => ({ date: new Date(NOW + index * DAY_MS).toISOString().slice(0, 10), hijriDate, times: TIMES })),
  timezone: zone,
  city,
  eidPrayerTime: null,
});

const choose = (settings: Partial<NotificationSettingsRecord>) => storage.setItem(NOTIFICATION_SETTINGS_KEY, JSON.stringify(settings));
const pending = () => [...phone.pending.values()].sort((a, b) => a.at! - b.at!);
const adhans = () => pending().filter(({ data }) => data.type === 'prayer_time');

/** What a real run waits for besides the clock. */
const settle = () => jest.advanceTimersByTimeAsync(0);

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  phone.permission = 'granted';
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  await choose({ specialDaysEnabled: false });
  planFrom(timesOf('İstanbul'));
  await requestPlan();
});

afterEach(async () => {
  planFrom(null);
  resetNotifications();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it('plans the week once: another run touches nothing, a new day adds only what is new', async () => {
  expect(adhans()).toHaveLength(34);
  phone.changes = 0;
  await requestPlan();
  expect(phone.changes).toBe(0);

  // The phone is late with this one: it must not be lost.
  const late = adhans()[0]!;
  jest.setSystemTime(late.at!);
  await requestPlan();
  expect(phone.pending.has(late.id)).toBe(true);

  phone.listed = 24;
  jest.setSystemTime(NOW + DAY_MS);
  const days = timesOf('İstanbul').days.map((day, index) => ({ ...day, date: new Date(NOW + (index + 1) * DAY_MS).toISOString().slice(0, 10) }));
  planFrom({ ...timesOf('İstanbul'), days });
  await requestPlan();
  expect(adhans().filter(({ at }) => at! > NOW + DAY_MS)).toHaveLength(34);
  expect(phone.changes).toBeLessThan(30);
  // Those of a whole day find room again.
  expect(phone.listed).toBeLessThanOrEqual(5);
});

it('hands everything over again when the app starts: a phone that stopped it by force has dropped its alarms, not their list', async () => {
  const { size } = phone.pending;
  phone.changes = 0;
  const restarted = loadAnew(() => jest.requireActual<{ planFrom: typeof planFrom; requestPlan: typeof requestPlan }>('.'));
  restarted.planFrom(timesOf('İstanbul'));
  await restarted.requestPlan();
  expect([phone.changes, phone.pending.size]).toEqual([size, size]);
});

it('follows a changed sound, hour and place at once, without a second adhan', async () => {
  await choose({ selectedSoundPerPrayer: { default: 'adhan', ogle: 'medine' }, dndEnabled: true });
  await requestPlan();
  expect(adhans()).toHaveLength(28);
  expect(adhans()[0]).toMatchObject({ sound: 'medine.mp3', channelId: 'prayer-times-v3-medine' });
  expect(phone.channels.get('prayer-times-v3-medine')).toMatchObject({ sound: 'medine', importance: 'max', alarm: true });

  planFrom(timesOf('London', 'Europe/London'));
  await requestPlan();
  expect(new Set(adhans().map(({ body }) => body))).toEqual(new Set(['London']));
  expect(new Date(adhans()[0]!.at!).toISOString()).toBe('2026-03-09T12:42:00.000Z');
});

it('keeps what is planned while the times of a new place are missing, but silences it, and brings nothing back after "off"', async () => {
  planFrom(null);
  await choose({ silentMode: true });
  await requestPlan();
  expect(adhans()).toHaveLength(34);
  expect(new Set(adhans().map(({ sound }) => sound))).toEqual(new Set([false]));

  for (const globalEnabled of [false, true]) {
    await choose({ globalEnabled });
    await requestPlan();
    expect(pending()).toEqual([]);
  }
  planFrom(timesOf('London'));
  await requestPlan();
  expect(adhans()).toHaveLength(34);
});

it('keeps what is planned while the settings can not be read', async () => {
  const before = pending();
  jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('broken'));
  await requestPlan();
  expect(pending()).toEqual(before);
});

it('spares a reminder that was put off and what others have planned, but not when everything is switched off', async () => {
  await sendMessage({ title: '', body: '', channel: 'prayer-reminder-v3', data: { type: 'prayer_reminder', prayer: 'ogle', remindCount: 1 }, at: NOW + 600_000 });
  await sendMessage({ title: '', body: '', channel: 'daily-content-v3', data: { type: 'women_mode_dhikr' }, at: NOW + 700_000 });
  await choose({ dndEnabled: true });
  await requestPlan();
  expect(pending().slice(0, 2).map(({ data }) => data.type)).toEqual(['prayer_reminder', 'women_mode_dhikr']);

  await choose({ globalEnabled: false });
  await requestPlan();
  expect(pending()).toEqual([]);
  await settle();
  expect((await notificationHistory.read()).filter(({ sentAt }) => Date.parse(sentAt) > NOW)).toEqual([]);
});

it('goes silent at once although the network hangs, and stays silent when it answers', async () => {
  let answer = (_: Response) => {};
  jest.spyOn(globalThis, 'fetch').mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose({ dailyContentEnabled: true });
  const run = requestPlan();
  await settle();
  expect(adhans()).toHaveLength(34);

  await choose({ globalEnabled: false });
  void requestPlan();
  await settle();
  expect(pending()).toEqual([]);
  answer(new Response('{}'));
  await jest.advanceTimersByTimeAsync(10_000);
  await run;
  expect(pending()).toEqual([]);
});

it('announces at once, and says the verses as soon as the backend has told them', async () => {
  let answer = (_: unknown) => {};
  jest.spyOn(globalThis, 'fetch').mockImplementation((address) =>
    String(address).includes('/content/') ? new Promise((resolve) => (answer = resolve as typeof answer)) : Promise.reject(new Error('offline')),
  );
  const bodies = () => new Set(adhans().map(({ body }) => body));
  planFrom({ ...timesOf(''), city: undefined });
  await settle();
  expect(bodies().size).toBeGreaterThan(1);
  const data = Object.fromEntries(['2026-3-10_imsak', '2026-3-10_ogle'].map((key) => [key, { meal: 'word '.repeat(80).trim(), kaynak: 'Fatiha, 1' }]));
  answer({ json: async () => ({ success: true, data }) });
  await settle();
  const verse = adhans().find(({ data }) => data.date === '2026-03-10' && data.prayer === 'ogle')!.body;
  expect(verse).toMatch(/word\.\.\.\nFatiha, 1$/);
  expect(verse.length).toBeLessThanOrEqual(280);
  expect(adhans()).toHaveLength(34);
});

it('tells of a holy day by the real Hijri date, not the calculated one', async () => {
  // By the calculated calendar it is the day after.
  const times = timesOf('İstanbul');
  const days = times.days.map((day, index) => ({ ...day, hijriDate: `${21 + index} Ramazan 1447` }));
  planFrom({ ...times, days });
  await requestPlan();
  const special = () => pending().filter(({ data }) => data.specialDayId).map(({ at, data }) => `${new Date(at!).toISOString()} ${String(data.specialDayId)}`);
  expect(special()).toEqual(['2026-03-14T17:00:00.000Z kadir', '2026-03-15T05:00:00.000Z kadir']);
});

it('goes on by itself on a new date only', async () => {
  await cancelEveryNotification();
  expect(phone.pending.size).toBe(0);
  planNewDay();
  await settle();
  expect(phone.pending.size).toBe(0);
  jest.setSystemTime(NOW + DAY_MS);
  planNewDay();
  await settle();
  expect(adhans()).toHaveLength(29);
});

it('notes each notification of today once, however often it plans', async () => {
  await choose({ dndEnabled: true });
  await requestPlan();
  jest.setSystemTime(NOW + 6 * 3_600_000);
  await requestPlan();
  await settle();
  const today = (await notificationHistory.read()).filter(({ type }) => type === 'prayer_time').map(({ prayerName }) => prayerName);
  expect(today.sort()).toEqual(['aksam', 'ikindi', 'ogle', 'yatsi']);
});
