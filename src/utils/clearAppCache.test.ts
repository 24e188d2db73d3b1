import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { storage } from '@/platform/storage';
import { clearCache } from '@/services/diyanetMushafCache';
import { planFrom, requestPlan } from '@/services/notificationPlan';
import { markPrayer, prayerTrackingRecord } from '@/services/prayerTrackingRecord';
import { clearTokens, saveTokenPair } from '@/services/account/sessionTokens';
import { useProgressStore } from '@/stores/progressStore';
import { clearAppCache, clearTemporaryCaches } from './clearAppCache';

jest.mock('@/services/diyanetMushafCache');

const times = { imsak: '05:42', gunes: '07:15', ogle: '12:42', ikindi: '15:52', aksam: '18:12', yatsi: '19:38' };
const NOW = Date.parse('2026-03-09T09:00Z');
const KEPT = ['@location_settings_v1', '@prayer_times_held_v1', '@kestrun_notification_settings_v2', '@kestrun_streak_settings', 'quran-store', '@kestrun_sync_prefs'];
const sent = () => jest.mocked(fetch).mock.calls.map(([url]) => String(url).replace(/.*\/v1/, ''));

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  phone.permission = 'granted';
  for (const key of KEPT) await storage.setItem(key, '{}');
  await storage.setItem('@mosque_favorites', '["a"]');
  await markPrayer('ogle');
  const request = { place: { latitude: 41, longitude: 29 }, days: 7, method: 'diyanet', madhab: 'hanafi' };
  planFrom({ request, days: [{ date: '2026-03-09', hijriDate: '', times }], timezone: 'Europe/Istanbul', eidPrayerTime: null });
  await requestPlan();
});
afterEach(async () => {
  resetNotifications();
  await clearTokens();
  await storage.removeMany(await storage.getAllKeys());
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const adhans = () => [...phone.pending.values()].filter(({ data }) => data.type === 'prayer_time').length;

it.each<[string, () => void, boolean]>([
  ['deletes what was done in the app, and no more', () => {}, true],
  ['has the next adhan planned even when it fails', () => jest.mocked(clearCache).mockRejectedValueOnce(new Error('busy')), false],
])('%s', async (_, prepare, succeeds) => {
  const planned = adhans();
  expect(planned).toBeGreaterThan(0);
  useProgressStore.setState({ bestStreak: 9, currentStreak: 4 });
  prepare();
  const write = prayerTrackingRecord.update((tracking) => ({ ...tracking, streak: 5 }));
  const cleared = clearAppCache().then(
    () => true,
    () => false,
  );
  await write;
  expect(await cleared).toBe(succeeds);
  await requestPlan();
  expect(adhans()).toBe(planned);

  await jest.advanceTimersByTimeAsync(3000);
  expect((await prayerTrackingRecord.read()).weeklyRecords).toEqual([]);
  expect(await storage.getItem('@mosque_favorites')).toBeNull();
  expect(await storage.getMany(KEPT)).not.toContain(null);
  const { state } = JSON.parse((await storage.getItem('progress-store'))!);
  expect([state.bestStreak, state.currentStreak]).toEqual([9, 0]);
});

it('leaves the adhans alone if the app ends on the way', async () => {
  const planned = adhans();
  jest.mocked(clearCache).mockReturnValueOnce(new Promise(() => {}));
  void clearAppCache();
  await jest.advanceTimersByTimeAsync(3000);
  expect([adhans(), await storage.getItem('@mosque_favorites')]).toEqual([planned, null]);
});

it('asks the backend to forget a guest, and lets a member’s cloud be', async () => {
  await saveTokenPair('token', 'refresh');
  await clearAppCache();
  expect(sent().filter((path) => path.startsWith('/user'))).toEqual([]);
  await clearTokens();
  await clearAppCache();
  await jest.advanceTimersByTimeAsync(0);
  expect(sent()).toEqual(expect.arrayContaining(['/user/progress/reset', '/user/bookmarks/sync']));
});

it('clearing the caches takes nothing of the user’s own', async () => {
  await storage.setItem('@mosque_cache', '{}');
  await storage.setItem('@cache_x', '{}');
  await clearTemporaryCaches();
  const keys = await storage.getAllKeys();
  expect(keys).toEqual(expect.arrayContaining([...KEPT, '@mosque_favorites', '@prayer_tracking_v2']));
  expect(keys).not.toEqual(expect.arrayContaining(['@mosque_cache']));
  expect(keys).not.toContain('@cache_x');
});
