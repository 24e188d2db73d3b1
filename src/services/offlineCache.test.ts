import { storage } from '@/platform/storage';
import {
  cacheHolyDays,
  cachePrayerTimes,
  cacheRamadan,
  clearAllOfflineCache,
  getCachedHolyDays,
  getCachedPrayerTimes,
  getCachedRamadan,
  makeLocationKey,
  pruneExpiredCache,
} from './offlineCache';

const HOUR = 3_600_000;
const NOON = new Date(2026, 1, 3, 12).getTime();

beforeEach(() => jest.useFakeTimers({ now: NOON, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] }));
afterEach(async () => {
  jest.useRealTimers();
  await storage.removeMany(await storage.getAllKeys());
});

it.each([
  [{ locationId: 1234, latitude: 41.0082, longitude: 28.9784 }, 'loc_1234'],
  [{ locationId: 0, latitude: 41.0082, longitude: 28.9784 }, 'coord_41.01_28.98'],
  [{ latitude: -0.004, longitude: -1.125 }, 'coord_-0.00_-1.13'],
])('names the place %j %s', (place, key) => {
  expect(makeLocationKey(place)).toBe(key);
});

it('keeps prayer times for the device’s day, the method, the madhab and the number of days', async () => {
  await cachePrayerTimes('loc_1', 'mwl', 'shafi', { days: 'seven' });
  expect(await storage.getAllKeys()).toEqual(['@cache_prayer_loc_1_mwl_shafi_d7_2026-02-03']);
  expect(await getCachedPrayerTimes('loc_1', 'mwl', 'shafi')).toEqual({
    data: { days: 'seven' },
    isExpired: false,
    cachedAt: NOON,
  });
  expect(await getCachedPrayerTimes('loc_1', 'mwl', 'hanafi')).toBeNull();
  jest.setSystemTime(NOON + 12 * HOUR);
  expect(await getCachedPrayerTimes('loc_1', 'mwl', 'shafi')).toBeNull();
});

it.each([
  ['24 hours on', 24 * HOUR, false],
  ['a moment later', 24 * HOUR + 1, true],
  ['after the clock was set right', -24 * HOUR, true],
])('tells, %s, whether an entry has expired', async (_, passed, isExpired) => {
  await cacheHolyDays('tr', []);
  jest.setSystemTime(NOON + passed);
  expect(await getCachedHolyDays('tr')).toMatchObject({ data: [], isExpired });
});

it('keeps the dates of the coming months for who is offline, also over the turn of the year', async () => {
  jest.setSystemTime(new Date('2026-12-20T12:00'));
  await Promise.all([cacheHolyDays('tr', ['Berat']), cacheRamadan('tr', { startDate: '2027-02-08' }), cachePrayerTimes('loc_1', 'mwl', 'shafi', {})]);
  jest.setSystemTime(new Date('2027-01-20T12:00'));
  await pruneExpiredCache();
  expect(await storage.getAllKeys()).toHaveLength(2);
  expect(await getCachedHolyDays('tr')).toMatchObject({ data: ['Berat'], isExpired: true });
  expect(await getCachedRamadan('tr')).toMatchObject({ data: { startDate: '2027-02-08' }, isExpired: true });
});

it('reads broken entries as none, and prunes them with the expired ones', async () => {
  const fresh = JSON.stringify({ data: 1, cachedAt: NOON, expiresAt: NOON + HOUR, version: 1 });
  await storage.setItem('@cache_fresh', fresh);
  await storage.setItem('@location_settings_v1', 'not json');
  await storage.setItem('@cache_expired', JSON.stringify({ data: 1, expiresAt: NOON - 1 }));
  for (const broken of ['not json', 'null', '[]', '{}', '"text"']) {
    await storage.setItem('@cache_holydays_tr', broken);
    expect(await getCachedHolyDays('tr')).toBeNull();
    await pruneExpiredCache();
    expect([...(await storage.getAllKeys())].sort()).toEqual(['@cache_fresh', '@location_settings_v1']);
  }
  await clearAllOfflineCache();
  expect(await storage.getAllKeys()).toEqual(['@location_settings_v1']);
});
