import { useEffect, useEffectEvent, useState } from 'react';
import { useUserState } from '@/contexts/UserContext';
import { authFetch } from '@/services/apiClient';
import { isRecord } from '@/utils/json';
import { useNewest } from '@/utils/newest';

/**
 * A list that the backend keeps of the member's account, as `{[name]: [...]}`; undefined until it is known.
 * A load that fails leaves what was there.
 */
export function useAccountList<Item>(path: string, name: string) {
  const { isLoggedIn } = useUserState();
  const [items, setItems] = useState<readonly Item[]>();
  const [isLoading, setLoading] = useState(true);
  const loads = useNewest();

  const load = () => {
    const isNewest = loads.begin();
    const show = (data?: unknown) => {
      if (!isNewest()) return;
      const list = isRecord(data) && data[name];
      if (data !== undefined) setItems(Array.isArray(list) ? (list as Item[]) : []);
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
