import { createStoredRecord } from '@/storage/storedRecord';

const MOST = 10;

/** The newest first. */
export const recentSearches = createStoredRecord<string[]>({
  key: '@kestrun_recent_searches',
  parse: (stored) =>
    Array.isArray(stored) ? stored.filter((text): text is string => typeof text === 'string' && text !== '').slice(0, MOST) : undefined,
  empty: () => [],
});

/** Puts a new search first; one that is known stays where it is. */
export const withSearch = (known: string[], text: string): string[] =>
  known.includes(text) ? known : [text, ...known].slice(0, MOST);
