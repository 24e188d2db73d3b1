import { useEffect, useState } from 'react';
import { type MosqueFilter, type MosqueSort, USUAL_RADIUS } from '@/constants/mosqueFinder';
import type { Mosque } from '@/services/mosqueApi';
import { addRecentSearch, mosqueFavorites } from '@/services/mosqueRecords';
import { searchText } from '@/utils/searchText';
import { useLater } from './useLater';

export function useMosqueFavorites() {
  const [favorites, setFavorites] = useState<string[]>([]);
  useEffect(() => {
    const stopListening = mosqueFavorites.subscribe(setFavorites);
    mosqueFavorites.read().then(setFavorites, () => undefined);
    return stopListening;
  }, []);
  /** Rejects when the change couldn't be stored; it then holds for this visit. */
  const toggleFavorite = async (id: string): Promise<void> => {
    const toggled = (ids: string[]) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]);
    await mosqueFavorites.update(toggled).catch((error: unknown) => {
      setFavorites(toggled);
      throw error;
    });
  };
  return { favorites, toggleFavorite };
}

/** A mosque whose distance is unknown comes last everywhere. */
export const metresTo = ({ originalData }: Mosque): number => originalData.distance ?? Infinity;

interface Filters {
  filters: MosqueFilter[];
  sort: MosqueSort;
  radius: number;
}

const ORDERS: Record<MosqueSort, ((a: Mosque, b: Mosque) => number) | undefined> = {
  // As the backend has sent them.
  distance: (a, b) => Number(metresTo(a) === Infinity) - Number(metresTo(b) === Infinity),
  rating: (a, b) => (b.rating ?? 0) - (a.rating ?? 0),
  walkTime: (a, b) => (metresTo(a) === metresTo(b) ? 0 : metresTo(a) - metresTo(b)),
};

export function filterMosques(mosques: Mosque[], favorites: string[], { filters, sort, radius }: Filters): Mosque[] {
  return mosques
    .filter((mosque) => !filters.includes('nearby') || metresTo(mosque) <= radius)
    .filter(({ id }) => !filters.includes('favorites') || favorites.includes(id))
    .sort(ORDERS[sort]);
}

/** The nearest whose distance is known. */
export const nearestOf = (mosques: Mosque[]): Mosque | undefined =>
  mosques.reduce<Mosque | undefined>((best, mosque) => (metresTo(mosque) < (best ? metresTo(best) : Infinity) ? mosque : best), undefined);

export function useMosqueFilters(mosques: Mosque[], favorites: string[]) {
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

/** Suggests from what is there, and asks the backend once the user pauses. */
export function useMosqueSearch(mosques: Mosque[], searchByName: (text: string) => Promise<void>) {
  const [query, setQuery] = useState('');
  const [isSuggesting, setSuggesting] = useState(false);
  const later = useLater();
  const isLong = query.trim().length >= SHORTEST;

  const ask = (text: string) => {
    later.cancel();
    void searchByName(text);
    void addRecentSearch(text);
  };
  const wanted = searchText(query);
  const suggestions =
    isSuggesting && isLong ? mosques.filter(({ name, address }) => [name, address].some((own) => searchText(own).includes(wanted))) : [];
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
    submit: () => {
      if (!query.trim()) return;
      setSuggesting(false);
      ask(query);
    },
    clear: () => {
      later.cancel();
      setQuery('');
      setSuggesting(false);
      void searchByName('');
    },
  };
}
