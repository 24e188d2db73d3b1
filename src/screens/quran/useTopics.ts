import { useEffect, useEffectEvent, useState } from 'react';
import { type ContentTopic, fetchKonular, fetchKonuKategorileri, searchKonular } from '@/services/contentApi';
import { useNewest } from '@/utils/newest';

export const SHORTEST_SEARCH = 2;

/** All topics, those of a category or those with a word: whatever the user asked for last. */
export function useTopics() {
  const [all, setAll] = useState<ContentTopic[]>([]);
  const [categories, setCategories] = useState<string[]>([]);
  const [shown, setShown] = useState<ContentTopic[]>([]);
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string>();
  const [isLoading, setLoading] = useState(true);
  const [hasFailed, setFailed] = useState(false);
  const requests = useNewest();

  const show = (topics: Promise<ContentTopic[]>) => {
    const isNewest = requests.begin();
    const end = (found?: ContentTopic[]) => {
      if (!isNewest()) return;
      setLoading(false);
      setFailed(!found);
      // What an earlier question found would pass for the answer.
      setShown(found ?? []);
    };
    return topics.then(end, () => end());
  };

  /** The counts on the chips are of all topics, whatever is asked for meanwhile. */
  const loadChips = () =>
    void Promise.all([fetchKonular(), fetchKonuKategorileri()]).then(
      ([found, names]) => {
        setAll(found);
        setCategories(names);
      },
      () => undefined,
    );
  const answer = (text: string, wanted: string | undefined) => show(text.length >= SHORTEST_SEARCH ? searchKonular(text) : fetchKonular(wanted));

  const retry = () => {
    if (categories.length === 0) loadChips();
    return answer(query, category);
  };
  const open = useEffectEvent(retry);
  useEffect(() => void open(), []);

  const ask = (text: string, wanted: string | undefined) => {
    setQuery(text);
    setCategory(wanted);
    // A single letter asks for nothing, and what was asked before it is out of date.
    const isQuestion = text.length !== 1 || wanted !== undefined;
    setLoading(isQuestion);
    if (isQuestion) void answer(text, wanted);
    else requests.cancel();
  };
  return {
    categories,
    shown,
    query,
    category,
    isLoading,
    /** The last question stays without an answer. */
    hasFailed,
    retry,
    countOf: (name: string) => all.filter(({ kategori }) => kategori === name).length,
    search: (text: string) => ask(text, category),
    choose: (name: string) => ask('', name === category ? undefined : name),
    clear: () => ask('', undefined),
  };
}
