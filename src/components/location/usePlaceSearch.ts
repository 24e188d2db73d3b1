import { useEffect, useState } from 'react';
import { findPlaces, type FoundPlace } from '@/services/placeSearch';
import { useNewest } from '@/utils/newest';

/** How long the user may pause before the search starts. */
const PAUSE_MS = 400;
const SHORTEST_QUERY = 2;

export type PlaceSearch = { status: 'idle' | 'searching' | 'failed' } | { status: 'found'; places: FoundPlace[] };

/** Searches as the user types; what is on show always answers the text as it stands. */
export function usePlaceSearch(text: string, isWorldwide: boolean) {
  const query = text.trim();
  const [attempt, setAttempt] = useState(0);
  const [answer, setAnswer] = useState<{ question: string; search: PlaceSearch }>();
  const newest = useNewest();
  const question = query.length < SHORTEST_QUERY ? undefined : JSON.stringify([query, isWorldwide, attempt]);

  useEffect(() => {
    if (!question) return;
    const isNewest = newest.begin();
    const timer = setTimeout(() => {
      findPlaces(query, isWorldwide)
        .then((places): PlaceSearch => ({ status: 'found', places }))
        .catch((): PlaceSearch => ({ status: 'failed' }))
        .then((search) => isNewest() && setAnswer({ question, search }));
    }, PAUSE_MS);
    return () => {
      clearTimeout(timer);
      newest.cancel();
    };
  }, [question, query, isWorldwide, newest]);

  const search: PlaceSearch = !question ? { status: 'idle' } : answer?.question === question ? answer.search : { status: 'searching' };
  return { search, retry: () => setAttempt((count) => count + 1) };
}
