import { useEffect, useEffectEvent, useState } from 'react';
import { type MosqueFilter, type MosqueSort, USUAL_RADIUS } from '@/constants/mosqueFinder';
import type { Coordinates } from '@/platform/location';
import { compareDistance, getMosqueById, isAbout, metresTo, type Mosque, type MosqueApiRecord, seenFrom } from '@/services/mosqueApi';
import { addRecentSearch, favoriteMosques, mosqueFavorites } from '@/services/mosqueRecords';
import type { StoredRecord } from '@/storage/storedRecord';
import { hasWorked } from '@/utils/hasWorked';
import { useLater } from './useLater';
import type { FoundMosques } from './useMosques';

/** Null until it has been read. */
function useRecord<T>(record: StoredRecord<T>) {
  const [value, setValue] = useState<T | null>(null);
  useEffect(() => {
    const stopListening = record.subscribe(setValue);
    record.read().then(setValue, () => undefined);
    return stopListening;
  }, [record]);
  return [value, setValue] as const;
}

const without = (id: string, all: MosqueApiRecord[] | null) => (all ?? []).filter((record) => record.id !== id);

/** All favourites, however far away, the nearest first. */
export function useMosqueFavorites(user: Coordinates | null) {
  const [ids, setIds] = useRecord(mosqueFavorites);
  const [records, setRecords] = useRecord(favoriteMosques);
  /** What the backend no longer knows. */
  const [gone, setGone] = useState<string[]>([]);
  const [hasFailed, setFailed] = useState(false);
  const known = new Set([...gone, ...(records ?? []).map(({ id }) => id)]);
  const missing = ids && records ? ids.filter((id) => !known.has(id)) : [];

  /** Those that came from another phone, or from an app that kept the ids alone. */
  const loadMissing = () =>
    Promise.allSettled(missing.map(async (id) => ({ id, record: await getMosqueById(id) }))).then(async (answers) => {
      const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
      setFailed(found.length < missing.length);
      setGone((others) => [...others, ...found.flatMap(({ id, record }) => (record ? [] : id))]);
      const add = (others: MosqueApiRecord[] | null) => found.reduce((all, { id, record }) => (record ? [...without(id, all), record] : all), others ?? []);
      await favoriteMosques.update(add).catch(() => setRecords(add));
    });
  const onMissing = useEffectEvent(loadMissing);
  const isMissing = missing.length > 0;
  useEffect(() => {
    if (isMissing) void onMissing();
  }, [isMissing]);

  /** Rejects when the change couldn't be stored; it then holds for this visit. */
  const toggleFavorite = async ({ id, originalData }: Mosque): Promise<void> => {
    const toggled = (all: string[] | null) => (all?.includes(id) ? all.filter((other) => other !== id) : [...(all ?? []), id]);
    const added = (all: MosqueApiRecord[] | null) => [...without(id, all), originalData];
    // Before its id, which alone would have it loaded.
    const isKept = await hasWorked(favoriteMosques.update(added));
    if (!isKept) setRecords(added);
    await mosqueFavorites.update(toggled).catch((error: unknown) => {
      setIds(toggled);
      throw error;
    });
    if (!isKept) throw new Error('The mosque itself could not be stored');
    const isFavorite = (await mosqueFavorites.read()).includes(id);
    if (!isFavorite) await favoriteMosques.update((all) => without(id, all));
  };

  return {
    favorites: (records ?? []).filter(({ id }) => ids?.includes(id)).map((record) => seenFrom(user, record)).sort(compareDistance),
    /** Some couldn't be loaded. */
    hasFailed: hasFailed && isMissing,
    loadMissing,
    toggleFavorite,
  };
}

interface Filters {
  filters: MosqueFilter[];
  sort: MosqueSort;
  radius: number;
}

const unknownLast = (a: Mosque, b: Mosque) => Number(metresTo(a) === Infinity) - Number(metresTo(b) === Infinity);
const ORDERS: Record<MosqueSort, (a: Mosque, b: Mosque) => number> = {
  // As the backend has sent them.
  distance: unknownLast,
  rating: (a, b) => unknownLast(a, b) || (b.rating ?? 0) - (a.rating ?? 0),
  walkTime: compareDistance,
};

/** Favourites are all there are, not only those among the mosques around. */
export function filterMosques(mosques: Mosque[], favorites: Mosque[], { filters, sort, radius }: Filters): Mosque[] {
  return (filters.includes('favorites') ? favorites : mosques)
    .filter((mosque) => !filters.includes('nearby') || metresTo(mosque) <= radius)
    .sort(ORDERS[sort]);
}

export function useMosqueFilters(mosques: Mosque[], favorites: Mosque[]) {
  const [state, setState] = useState<Filters>({ filters: [], sort: 'distance', radius: USUAL_RADIUS });
  const change = (news: Partial<Filters>) => setState((before) => ({ ...before, ...news }));
  return {
    ...state,
    filteredMosques: filterMosques(mosques, favorites, state),
    toggleFilter: (type: MosqueFilter) =>
      change({ filters: state.filters.includes(type) ? state.filters.filter((other) => other !== type) : [...state.filters, type] }),
    setSort: (sort: MosqueSort) => change({ sort }),
    setDistanceRadius: (radius: number) => change({ radius }),
  };
}

const SHORTEST = 2;
const SEARCH_DELAY_MS = 300;
const MOST_SUGGESTIONS = 6;

/**
 * Suggests at once from what is there, and asks the backend when the user pauses; its answer is then both the list and
 * what is suggested.
 */
export function useMosqueSearch(known: Mosque[], found: FoundMosques | null, searchByName: (text: string) => Promise<void>) {
  const [query, setQuery] = useState('');
  const [isSuggesting, setSuggesting] = useState(false);
  const later = useLater();
  const isLong = query.trim().length >= SHORTEST;

  const ask = (text: string) => {
    later.cancel();
    void searchByName(text);
    void addRecentSearch(text);
  };
  const matching = found?.text === query ? found.mosques : known.filter((mosque) => isAbout(query, mosque));
  const suggestions = isSuggesting && isLong ? matching : [];
  return {
    query,
    suggestions: suggestions.slice(0, MOST_SUGGESTIONS),
    setSuggesting,
    change: (text: string) => {
      setQuery(text);
      const length = text.trim().length;
      setSuggesting(length >= SHORTEST);
      later.plan(SEARCH_DELAY_MS, () => {
        if (length >= SHORTEST) ask(text);
        else if (length === 0) void searchByName('');
      });
    },
    /** At once, and without suggestions. */
    searchFor: (text: string) => {
      if (!text.trim()) return;
      setQuery(text);
      setSuggesting(false);
      ask(text);
    },
    clear: () => {
      later.cancel();
      setQuery('');
      setSuggesting(false);
      void searchByName('');
    },
  };
}
