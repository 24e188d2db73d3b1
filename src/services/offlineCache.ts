import { storage } from '@/platform/storage';
import { kilometresBetween } from '@/utils/distance';
import { isRecord, parseJson } from '@/utils/json';
import type { PrayerKey } from '@/utils/prayerNames';
import { getTodayInTimezone } from '@/utils/timezone';
import { DAY_MS } from '@/utils/wallClock';
import { isNear } from './placeRecord';

const PREFIX = '@cache_';

const LIFETIMES = {
  PRAYER_TIMES: DAY_MS,
  DAILY_CONTENT: DAY_MS,
  HOLY_DAYS: DAY_MS,
  RAMADAN: DAY_MS,
  USUAL_METHOD: DAY_MS,
} as const;

export interface CacheEntry {
  data: unknown;
  /** Epoch milliseconds, as the next. */
  cachedAt: number;
  expiresAt: number;
  version: 1;
}

export interface CacheReadResult {
  /** Perhaps stored by an earlier version of the app: check it before use. */
  data: unknown;
  isExpired: boolean;
  cachedAt: number;
}

interface CachedPlace {
  locationId?: string | number | null;
  latitude: number;
  longitude: number;
}

export function makeLocationKey({ locationId, latitude, longitude }: CachedPlace): string {
  return locationId ? `loc_${locationId}` : `coord_${latitude.toFixed(2)}_${longitude.toFixed(2)}`;
}

/** What `makeLocationKey` writes into a key for a position. */
const POSITION = /coord_(-?[\d.]+)_(-?[\d.]+)/;

/** Those of some keys that differ from this one only by a place nearby, the nearest first. */
export function keysNearby(key: string, keys: readonly string[]): string[] {
  const read = (text: string) => {
    const [, latitude, longitude] = POSITION.exec(text) ?? [];
    return { place: { latitude: Number(latitude), longitude: Number(longitude) }, rest: text.replace(POSITION, '') };
  };
  const { place, rest } = read(key);
  return keys
    .map((other) => ({ other, ...read(other) }))
    .filter((found) => found.other !== key && found.rest === rest && isNear(found.place, place))
    .sort((a, b) => kilometresBetween(a.place, place) - kilometresBetween(b.place, place))
    .map(({ other }) => other);
}

/** The device's own date, so that a new day starts with new entries. */
const today = () => getTodayInTimezone();

async function cacheGet(key: string): Promise<CacheReadResult | null> {
  try {
    const entry = parseJson((await storage.getItem(PREFIX + key)) ?? '');
    if (!isRecord(entry) || entry.data === undefined || entry.data === null) return null;
    const cachedAt = Number(entry.cachedAt) || 0;
    const now = Date.now();
    return {
      data: entry.data,
      // An entry from the future was written under a wrong clock, and would outlive its day by as much.
      isExpired: now > Number(entry.expiresAt) || now < cachedAt,
      cachedAt,
    };
  } catch {
    return null;
  }
}

async function cacheSet(key: string, data: unknown, lifetime: number): Promise<void> {
  const cachedAt = Date.now();
  const entry: CacheEntry = { data, cachedAt, expiresAt: cachedAt + lifetime, version: 1 };
  try {
    await storage.setItem(PREFIX + key, JSON.stringify(entry));
  } catch {
    // Without the entry the next start asks the backend.
  }
}

const prayerTimesKey = (place: string, method: string, madhab: string, days: number) =>
  `prayer_${place}_${method}_${madhab}_d${days}_${today()}`;

export function getCachedPrayerTimes(place: string, method: string, madhab: string, days = 7) {
  return cacheGet(prayerTimesKey(place, method, madhab, days));
}

/** The newest entry of any day: a week that was asked for yesterday knows today, too. */
export async function getEarlierPrayerTimes(place: string, method: string, madhab: string): Promise<CacheReadResult | null> {
  const beginning = `${PREFIX}prayer_${place}_${method}_${madhab}_d`;
  const keys = (await cacheKeys().catch(() => [])).filter((key) => key.startsWith(beginning));
  const dateIn = (key: string) => key.slice(-'YYYY-MM-DD'.length);
  const newest = keys.sort((a, b) => dateIn(a).localeCompare(dateIn(b))).at(-1);
  return newest ? cacheGet(newest.slice(PREFIX.length)) : null;
}

export function cachePrayerTimes(place: string, method: string, madhab: string, data: unknown, days = 7) {
  return cacheSet(prayerTimesKey(place, method, madhab, days), data, LIFETIMES.PRAYER_TIMES);
}

export type DailyContentKind = 'ayet' | 'hadis' | 'dua' | 'esma' | `${'ayet' | 'hadis'}_vakit_${PrayerKey}`;

const dailyContentKey = (kind: DailyContentKind, language: string) => `${kind}_${language}_${today()}`;

export function getCachedDailyContent(kind: DailyContentKind, language: string) {
  return cacheGet(dailyContentKey(kind, language));
}

export function cacheDailyContent(kind: DailyContentKind, language: string, data: unknown) {
  return cacheSet(dailyContentKey(kind, language), data, LIFETIMES.DAILY_CONTENT);
}

/** Each country's months have entries of their own. */
const byMonths = (key: string, months?: string) => (months ? `${key}_${months}` : key);

export function getCachedHolyDays(language: string, months?: string) {
  return cacheGet(byMonths(`holydays_${language}`, months));
}

export function cacheHolyDays(language: string, data: unknown, months?: string) {
  return cacheSet(byMonths(`holydays_${language}`, months), data, LIFETIMES.HOLY_DAYS);
}

const ramadanKey = (language: string, months?: string, yearsAgo = 0) =>
  byMonths(`ramadan_${language}_${Number(getTodayInTimezone().slice(0, 4)) - yearsAgo}`, months);

/** In January the old year's entry stands in until the backend can be asked. */
export async function getCachedRamadan(language: string, months?: string) {
  return (await cacheGet(ramadanKey(language, months))) ?? cacheGet(ramadanKey(language, months, 1));
}

export function cacheRamadan(language: string, data: unknown, months?: string) {
  return cacheSet(ramadanKey(language, months), data, LIFETIMES.RAMADAN);
}

const usualMethodKey = (place: CachedPlace) => `usual_method_${makeLocationKey(place)}`;

/** What was usual at the place, or else at one nearby. */
export async function getCachedUsualMethod(place: CachedPlace): Promise<CacheReadResult | null> {
  const key = usualMethodKey(place);
  const known = await cacheGet(key);
  if (known) return known;
  const [nearest] = keysNearby(PREFIX + key, await cacheKeys().catch(() => []));
  return nearest ? cacheGet(nearest.slice(PREFIX.length)) : null;
}

export const cacheUsualMethod = (place: CachedPlace, data: unknown) => cacheSet(usualMethodKey(place), data, LIFETIMES.USUAL_METHOD);

/** Kept long after they expire: dates that lie months ahead are still right when there was no network for weeks. */
const LASTING = ['holydays_', 'ramadan_', 'usual_method_'];
const LASTING_MS = 366 * DAY_MS;

const endOf = (key: string, expiresAt: unknown): number =>
  Number(expiresAt) + (LASTING.some((kind) => key.startsWith(PREFIX + kind)) ? LASTING_MS : 0);

async function cacheKeys(): Promise<string[]> {
  return (await storage.getAllKeys()).filter((key) => key.startsWith(PREFIX));
}

/** Removes entries that are of no more use or make no sense. */
export async function pruneExpiredCache(): Promise<void> {
  try {
    const now = Date.now();
    const keys = await cacheKeys();
    const texts = await storage.getMany(keys);
    const dead = keys.filter((key, index) => {
      const entry = parseJson(texts[index] ?? '');
      return !isRecord(entry) || !(endOf(key, entry.expiresAt) >= now);
    });
    if (dead.length > 0) await storage.removeMany(dead);
  } catch {
    // The next start tries again to remove them.
  }
}

export async function clearAllOfflineCache(): Promise<void> {
  try {
    const keys = await cacheKeys();
    if (keys.length > 0) await storage.removeMany(keys);
  } catch {
    // Entries that stay are expired within a day.
  }
}
