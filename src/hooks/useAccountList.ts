import { useEffect, useEffectEvent, useState } from 'react';
import { useUserState } from '@/contexts/UserContext';
import { authFetch } from '@/services/apiClient';
import { entriesOf, isRecord, readText } from '@/utils/json';
import { useNewest } from '@/utils/newest';

/**
 * A list that the backend keeps of the member's account, as `{[name]: [...]}`; undefined until it is known.
 * A load that fails leaves what was there, and an entry without the texts that it needs is left out.
 */
export function useAccountList<Item>(path: string, name: string, ...needed: (keyof Item & string)[]) {
  const { isLoggedIn } = useUserState();
  const [items, setItems] = useState<readonly Item[]>();
  const [isLoading, setLoading] = useState(true);
  const loads = useNewest();

  const load = () => {
    const isNewest = loads.begin();
    const read = (list: unknown[]) => list.filter((entry) => isRecord(entry) && needed.every((text) => readText(entry[text]))) as Item[];
    const show = (data?: unknown) => {
      if (!isNewest()) return;
      const list = isRecord(data) && entriesOf(data[name], read);
      if (list) setItems(list);
      setLoading(false);
    };
    return authFetch<unknown>(path).then(show, () => show());
  };

  const loadForMember = useEffectEvent(load);
  useEffect(() => {
    if (isLoggedIn) void loadForMember();
  }, [isLoggedIn]);

  const state = isLoading ? 'loading' : items ? 'known' : 'failed';
  return { items, state, load, setItems } as const;
}
