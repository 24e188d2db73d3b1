import { useState } from 'react';
import { isAbout, type Mosque } from '@/services/mosqueApi';
import { addRecentSearch } from '@/services/mosqueRecords';
import { useLater } from './useLater';
import type { FoundMosques } from './useMosques';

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
