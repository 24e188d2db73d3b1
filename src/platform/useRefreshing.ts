import { useState } from 'react';
import { hapticLight } from '@/utils/haptics';

export interface PullToRefreshProps {
  /** Tells the user how it ended; the sign turns until then. */
  onRefresh: () => Promise<unknown>;
  /** How far the list reaches under the status bar: the sign turns below it. */
  topInset?: number;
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
