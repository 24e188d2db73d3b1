import { useState } from 'react';
import { type MosqueFilter, type MosqueSort, USUAL_RADIUS } from '@/constants/mosqueFinder';
import { compareDistance, metresTo, type Mosque } from '@/services/mosqueApi';

interface Filters {
  filters: MosqueFilter[];
  sort: MosqueSort;
  radius: number;
}

const unknownLast = (a: Mosque, b: Mosque) => Number(metresTo(a) === Infinity) - Number(metresTo(b) === Infinity);
const ORDERS: Record<MosqueSort, (a: Mosque, b: Mosque) => number> = {
  // The backend sends mosques by their distance: only those without one have to move.
  distance: unknownLast,
  rating: (a, b) => unknownLast(a, b) || (b.rating ?? 0) - (a.rating ?? 0),
  walkTime: compareDistance,
};

/** With the filter "favorites" all of them are listed, not only those among the mosques around. */
export function filterMosques(mosques: Mosque[], favorites: Mosque[], { filters, sort, radius }: Filters): Mosque[] {
  return (filters.includes('favorites') ? favorites : mosques)
    .filter((mosque) => !filters.includes('nearby') || metresTo(mosque) <= radius)
    .sort(ORDERS[sort]);
}

/** The filter "nearby" rests during a search, which finds mosques wherever they are. */
export function useMosqueFilters(mosques: Mosque[], favorites: Mosque[], isSearch: boolean) {
  const [state, setState] = useState<Filters>({ filters: [], sort: 'distance', radius: USUAL_RADIUS });
  const change = (news: Partial<Filters>) => setState((before) => ({ ...before, ...news }));
  const filters = isSearch ? state.filters.filter((type) => type !== 'nearby') : state.filters;
  return {
    ...state,
    filters,
    filteredMosques: filterMosques(mosques, favorites, { ...state, filters }),
    toggleFilter: (type: MosqueFilter) =>
      change({ filters: state.filters.includes(type) ? state.filters.filter((other) => other !== type) : [...state.filters, type] }),
    setSort: (sort: MosqueSort) => change({ sort }),
    setDistanceRadius: (radius: number) => change({ radius }),
  };
}
