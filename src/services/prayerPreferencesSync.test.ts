import { storage } from '@/platform/storage';
import { ownFetch } from './account/ownFetch';
import {
  firstLaunchSyncIfNeeded,
  flushSyncQueue,
  type PrayerPreferences,
  syncPrayerPreferences,
} from './prayerPreferencesSync';

jest.mock('./account/ownFetch');

const QUEUE = '@prayer_prefs_sync_queue_v1';
const FIRST_SYNC = '@prayer_prefs_sync_version';

/** What the backend holds, and every request that reached it. */
let record: PrayerPreferences;
let received: PrayerPreferences[];
let underWay = 0;
let isReachable: (patch: PrayerPreferences) => boolean;

const waiting = async () =>
  JSON.parse((await storage.getItem(QUEUE)) ?? '[]').map((entry: { payload: PrayerPreferences }) => entry.payload);

beforeEach(() => {
  record = {};
  received = [];
  isReachable = () => true;
  jest.mocked(ownFetch).mockImplementation(async (_, request) => {
    const patch: PrayerPreferences = JSON.parse(request!.body!);
    // Requests that are under way together arrive in reverse.
    for (let wait = 400 - 100 * ++underWay; wait > 0; wait--) await null;
    underWay--;
    if (!isReachable(patch)) throw new TypeError('Network request failed');
    received.push(patch);
    record = { ...record, ...patch };
    return {};
  });
});
afterEach(async () => storage.removeMany(await storage.getAllKeys()));

it('keeps the latest of each choice made offline, and sends them at the next start', async () => {
  isReachable = () => false;
  expect(await syncPrayerPreferences({ calculationMethod: 'mwl' })).toBe(false);
  await syncPrayerPreferences({ madhab: 'shafi' });
  await syncPrayerPreferences({ calculationMethod: 'egyptian' });
  expect(await waiting()).toEqual([{ madhab: 'shafi' }, { calculationMethod: 'egyptian' }]);

  isReachable = ({ madhab }) => !madhab;
  await flushSyncQueue();
  expect(await waiting()).toEqual([{ madhab: 'shafi' }]);
  isReachable = () => true;
  await flushSyncQueue();
  expect(await waiting()).toEqual([]);
  expect(record).toEqual({ madhab: 'shafi', calculationMethod: 'egyptian' });
  expect(jest.mocked(ownFetch).mock.lastCall?.[0]).toBe('/user/prayer-preferences');
});

it('never puts an older choice back: not from the queue…', async () => {
  isReachable = () => false;
  await syncPrayerPreferences({ calculationMethod: 'mwl', madhab: 'shafi' });
  isReachable = () => true;
  expect(await syncPrayerPreferences({ calculationMethod: 'egyptian' })).toBe(true);
  expect(await waiting()).toEqual([{ madhab: 'shafi' }]);
  await flushSyncQueue();
  expect(record).toEqual({ calculationMethod: 'egyptian', madhab: 'shafi' });
});

it('…not by a replay or a request still under way', async () => {
  isReachable = () => false;
  await syncPrayerPreferences({ madhab: 'shafi' });
  await syncPrayerPreferences({ calculationMethod: 'mwl' });
  isReachable = () => true;
  await Promise.all([
    flushSyncQueue(),
    syncPrayerPreferences({ calculationMethod: 'egyptian' }),
    syncPrayerPreferences({ calculationMethod: 'karachi' }),
  ]);
  expect(record).toEqual({ madhab: 'shafi', calculationMethod: 'karachi' });
  expect(await waiting()).toEqual([]);
});

it('keeps a choice that fails while an older one goes through', async () => {
  isReachable = ({ calculationMethod }) => calculationMethod === 'mwl';
  await Promise.all([
    syncPrayerPreferences({ calculationMethod: 'mwl' }),
    syncPrayerPreferences({ calculationMethod: 'egyptian' }),
  ]);
  expect(await waiting()).toEqual([{ calculationMethod: 'egyptian' }]);
});

it('has a choice in store before it is sent: the app may be closed on a dead network', async () => {
  jest.mocked(ownFetch).mockImplementationOnce(async () => {
    expect(await waiting()).toEqual([{ madhab: 'shafi' }]);
    return {};
  });
  expect(await syncPrayerPreferences({ madhab: 'shafi' })).toBe(true);
  expect(await waiting()).toEqual([]);
});

it.each(['not json', '{"no":"list"}', '[null, 5, {"payload": "text"}]'])('works on where the queue holds %s', async (text) => {
  await storage.setItem(QUEUE, text);
  await flushSyncQueue();
  isReachable = () => false;
  await syncPrayerPreferences({ madhab: 'shafi' });
  expect(await waiting()).toEqual([{ madhab: 'shafi' }]);
});

it('sends what was chosen before choices were sent, once', async () => {
  const read = async () => ({ calculationMethod: 'mwl', madhab: null });
  isReachable = () => false;
  await firstLaunchSyncIfNeeded(read);
  expect(await storage.getItem(FIRST_SYNC)).toBeNull();
  isReachable = () => true;
  await firstLaunchSyncIfNeeded(read);
  await firstLaunchSyncIfNeeded(read);
  expect(received).toEqual([{ calculationMethod: 'mwl', madhab: null }]);
});

it('sends nothing for an installation that has chosen nothing', async () => {
  await firstLaunchSyncIfNeeded(async () => ({ calculationMethod: null, madhab: null }));
  expect(received).toEqual([]);
  expect(await storage.getItem(FIRST_SYNC)).toBe('v1');
});
