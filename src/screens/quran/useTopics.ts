import { useEffect, useEffectEvent, useState } from 'react';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { type ContentTopic, fetchKonular, fetchKonuKategorileri, searchKonular } from '@/services/contentApi';
import { useNewest } from '@/utils/newest';

export const SHORTEST_SEARCH = 2;

/** All topics, those of a category or those with a word: whatever the user asked for last. */
export function useTopics() {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const [all, setAll] = useState<ContentTopic[]>([]);
  const [categories, setCategories] = useState<string[]>([]);
  const [shown, setShown] = useState<ContentTopic[]>([]);
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string>();
  const [isLoading, setLoading] = useState(true);
  const requests = useNewest();

  const show = (topics: Promise<ContentTopic[]>) => {
    const isNewest = requests.begin();
    void topics
      .then((found) => isNewest() && setShown(found))
      // What was there stays.
      .catch(() => isNewest() && showToast(t('toasts.error'), 'error'))
      .then(() => isNewest() && setLoading(false));
  };

  const open = useEffectEvent(() => {
    const topics = fetchKonular();
    show(topics);
    // The counts on the chips are those of the opening, whatever is asked for meanwhile.
    Promise.all([topics, fetchKonuKategorileri()]).then(
      ([found, names]) => {
        setAll(found);
        setCategories(names);
      },
      () => undefined,
    );
  });
  useEffect(() => open(), []);

  const ask = (text: string, wanted: string | undefined) => {
    setQuery(text);
    setCategory(wanted);
    // A single letter asks for nothing, and what was asked before it is out of date.
    const isQuestion = text.length !== 1 || wanted !== undefined;
    setLoading(isQuestion);
    if (isQuestion) show(text.length >= SHORTEST_SEARCH ? searchKonular(text) : fetchKonular(wanted));
    else requests.cancel();
  };
  return {
    categories,
    shown,
    query,
    category,
    isLoading,
    countOf: (name: string) => all.filter(({ kategori }) => kategori === name).length,
    search: (text: string) => ask(text, category),
    choose: (name: string) => ask('', name === category ? undefined : name),
    clear: () => ask('', undefined),
  };
}
