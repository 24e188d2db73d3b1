import { useState } from 'react';
import { hapticLight } from '@/utils/haptics';

export interface PullToRefreshProps {
  /** Tells the user how it ended; the sign turns until then. */
  onRefresh: () => Promise<unknown>;
}

export function useRefreshing(onRefresh: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    hapticLight();
    setRefreshing(true);
    void onRefresh().finally(() => setRefreshing(false));
  };
  return { refreshing, refresh };
}
