import type { Coordinates } from '@/platform/location';
import { clearRecords } from '@/storage/dataCleared';
import { createStoredRecord } from '@/storage/storedRecord';
import { kilometresBetween } from '@/utils/distance';
import { isRecord } from '@/utils/json';
import { DAY_MS } from '@/utils/wallClock';
import { type Mosque, type MosqueApiRecord, prepareMosqueForUI, readMosques } from './mosqueApi';

interface MosqueCacheEntry {
  data: Mosque[];
  /** Where the list was loaded. */
  location: { lat: number; lng: number } | null;
  timestamp: number;
}

const mosqueCache = createStoredRecord<MosqueCacheEntry>({
  key: '@mosque_cache',
  parse: (stored) => {
    if (!isRecord(stored) || !Array.isArray(stored.data)) return undefined;
    const place = isRecord(stored.location) ? stored.location : {};
    return {
      data: readMosques(stored.data.map((mosque: unknown) => isRecord(mosque) && mosque.originalData)).map(prepareMosqueForUI),
      location: typeof place.lat === 'number' && typeof place.lng === 'number' ? { lat: place.lat, lng: place.lng } : null,
      timestamp: typeof stored.timestamp === 'number' ? stored.timestamp : 0,
    };
  },
  empty: () => ({ data: [], location: null, timestamp: 0 }),
});

/** The last list and where it was loaded, unless it is older than a day or comes from a clock that ran ahead. */
export async function readLastMosques(): Promise<{ mosques: Mosque[]; position: Coordinates | null } | null> {
  const { data, location, timestamp } = await mosqueCache.read().catch(() => ({ data: [], location: null, timestamp: 0 }));
  if (data.length === 0 || Math.abs(Date.now() - timestamp) >= DAY_MS) return null;
  return { mosques: data, position: location && { latitude: location.lat, longitude: location.lng } };
}

const forget = (...keys: string[]) => clearRecords(keys).catch(() => undefined);

const SAME_PLACE_KM = 2;

/** The last list if it was loaded around here; one that is more than a day old is removed. */
export async function getCachedMosques(here: Coordinates): Promise<Mosque[] | null> {
  const { data, location, timestamp } = await mosqueCache.read().catch(mosqueCache.empty);
  if (!location) return null;
  if (Math.abs(Date.now() - timestamp) > DAY_MS) {
    await forget(mosqueCache.key);
    return null;
  }
  return kilometresBetween(here, { latitude: location.lat, longitude: location.lng }) > SAME_PLACE_KM ? null : data;
}

export async function cacheMosques(mosques: Mosque[], { latitude, longitude }: Coordinates): Promise<void> {
  const entry = { data: mosques, location: { lat: latitude, lng: longitude }, timestamp: Date.now() };
  await mosqueCache.update(() => entry).catch(() => undefined);
}

const texts = (stored: unknown) => (Array.isArray(stored) ? stored.filter((entry): entry is string => typeof entry === 'string') : undefined);

/** The ids of the favourites, in the order in which they were added. */
export type MosqueFavorites = string[];

export const mosqueFavorites = createStoredRecord<MosqueFavorites>({ key: '@mosque_favorites', parse: texts, empty: () => [] });

/** The favourites themselves: they may lie far from where the user is, and there may be no network. */
export const favoriteMosques = createStoredRecord<MosqueApiRecord[]>({
  key: '@mosque_favorite_mosques',
  parse: (stored) => (Array.isArray(stored) ? readMosques(stored) : undefined),
  empty: () => [],
});

/** The newest first. */
export type MosqueRecentSearches = string[];

const recentSearches = createStoredRecord<MosqueRecentSearches>({ key: '@mosque_recent_searches', parse: texts, empty: () => [] });
const MOST_SEARCHES = 5;

export async function addRecentSearch(query: string): Promise<void> {
  const text = query.trim();
  if (text.length < 2) return;
  const isOther = (earlier: string) => earlier.toLowerCase() !== text.toLowerCase();
  await recentSearches.update((list) => [text, ...list.filter(isOther)].slice(0, MOST_SEARCHES)).catch(() => undefined);
}

export const getRecentSearches = (): Promise<MosqueRecentSearches> => recentSearches.read().catch(recentSearches.empty);

export const clearRecentSearches = () => forget(recentSearches.key);

/** The last list and the searches; the favourites stay. */
export const clearCache = () => forget(mosqueCache.key, recentSearches.key);
