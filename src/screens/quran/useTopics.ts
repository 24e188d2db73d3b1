// No screen leads here: see "On no screen" in docs/lookup.md.
import { useState } from 'react';
import { useAnswer } from '@/hooks/useAnswer';
import { fetchKonular, fetchKonuKategorileri, searchKonular } from '@/services/contentApi';

export const SHORTEST_SEARCH = 2;

/** All topics, those of a category or those with a word: whatever the user asked for last. */
export function useTopics() {
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string>();
  /** The counts on the chips are of all topics, whatever is asked for meanwhile. */
  const chips = useAnswer('all', () => Promise.all([fetchKonular(), fetchKonuKategorileri()]));
  const [all, categories] = chips.answer ?? [[], []];

  const isSearch = query.length >= SHORTEST_SEARCH;
  // A single letter asks for nothing.
  const isQuestion = isSearch || !query || category !== undefined;
  const topics = useAnswer(isQuestion ? (isSearch ? { query } : { category }) : null, () => (isSearch ? searchKonular(query) : fetchKonular(category)));
  const isKnown = !isQuestion || topics.answer !== null;

  const ask = (text: string, wanted: string | undefined) => {
    setQuery(text);
    setCategory(wanted);
  };
  return {
    categories: categories.map(({ kategori }) => kategori),
    shown: (isQuestion ? topics.answer : topics.lastAnswer) ?? [],
    query,
    category,
    isLoading: !isKnown && topics.error === null,
    /** What the user asked for last couldn't be loaded. */
    hasFailed: !isKnown && topics.error !== null,
    retry: topics.refresh,
    countOf: (name: string) => all.filter(({ kategori }) => kategori === name).length,
    search: (text: string) => ask(text, category),
    choose: (name: string) => ask('', name === category ? undefined : name),
    clear: () => ask('', undefined),
  };
}
