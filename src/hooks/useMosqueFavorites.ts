import { useEffect, useEffectEvent, useState } from 'react';
import type { Coordinates } from '@/platform/location';
import { compareDistance, getMosqueById, type Mosque, type MosqueApiRecord, seenFrom } from '@/services/mosqueApi';
import { favoriteMosques, type MosqueFavorites, mosqueFavorites } from '@/services/mosqueRecords';
import { clearRecords } from '@/storage/dataCleared';
import type { StoredRecord } from '@/storage/storedRecord';
import { hasWorked } from '@/utils/hasWorked';

/** The value is null until the record has been read. */
function useRecord<T>(record: StoredRecord<T>) {
  const [value, setValue] = useState<T | null>(null);
  const [isUnreadable, setUnreadable] = useState(false);
  useEffect(() => {
    const stopListening = record.subscribe(setValue);
    record.read().then(setValue, () => setUnreadable(true));
    return stopListening;
  }, [record]);
  return [value, setValue, value === null && !isUnreadable] as const;
}

const without = (id: string, all: MosqueApiRecord[] | null) => (all ?? []).filter((record) => record.id !== id);

/** All favourites, however far away, the nearest first. */
export function useMosqueFavorites(user: Coordinates | null) {
  const [ids, setIds, loading] = useRecord(mosqueFavorites);
  const [records, setRecords] = useRecord(favoriteMosques);
  /** Favourites that the backend no longer knows. */
  const [gone, setGone] = useState<string[]>([]);
  const [hasFailed, setFailed] = useState(false);
  const known = new Set([...gone, ...(records ?? []).map(({ id }) => id)]);
  const missing = ids && records ? ids.filter((id) => !known.has(id)) : [];

  /** Loads favourites of which only the id is here: they came from another phone, or an earlier version of the app. */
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

  /** Rejects when the change couldn't be stored, as do all changes below; it then holds for this visit. */
  const changeIds = (change: (all: MosqueFavorites | null) => MosqueFavorites) =>
    mosqueFavorites.update(change).catch((error: unknown) => {
      setIds(change);
      throw error;
    });

  const toggleFavorite = async ({ id, originalData }: Mosque): Promise<void> => {
    // The star of a favourite is empty as long as only its id is here: a tap on it adds, too.
    const isShown = records?.some((record) => record.id === id);
    const toggled = (all: string[] | null) => {
      const others = (all ?? []).filter((other) => other !== id);
      return isShown && all?.includes(id) ? others : [...others, id];
    };
    const added = (all: MosqueApiRecord[] | null) => [...without(id, all), originalData];
    // The mosque is stored before its id: an id alone would have it loaded from the backend.
    const isKept = await hasWorked(favoriteMosques.update(added));
    if (!isKept) setRecords(added);
    await changeIds(toggled);
    if (!isKept) throw new Error('The mosque itself could not be stored');
    const isFavorite = (await mosqueFavorites.read()).includes(id);
    if (!isFavorite) await favoriteMosques.update((all) => without(id, all));
  };

  return {
    favorites: (records ?? []).filter(({ id }) => ids?.includes(id)).map((record) => seenFrom(user, record)).sort(compareDistance),
    /** Some favourites couldn't be loaded. */
    hasFailed: hasFailed && isMissing,
    loadMissing,
    loading,
    toggleFavorite,
    /** The mosque itself is then loaded like any that is missing. */
    addFavorite: (id: string) => changeIds((all) => (all?.includes(id) ? all : [...(all ?? []), id])),
    removeFavorite: async (id: string) => {
      await changeIds((all) => (all ?? []).filter((other) => other !== id));
      await favoriteMosques.update((all) => without(id, all));
    },
    clearFavorites: () => clearRecords([mosqueFavorites.key, favoriteMosques.key]),
  };
}
