import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createQiblaKeeper, type QiblaState } from '@/services/qiblaKeeper';
import { useLocation } from './LocationContext';

export type { QiblaData } from '@/services/qiblaKeeper';

export interface QiblaContextValue extends QiblaState {
  recalculate: () => Promise<void>;
}

const QiblaContext = createContext<ReturnType<typeof createQiblaKeeper> | null>(null);

export function QiblaProvider({ children }: { children: ReactNode }) {
  const [keeper] = useState(createQiblaKeeper);
  useEffect(() => keeper.stop, [keeper]);
  return <QiblaContext value={keeper}>{children}</QiblaContext>;
}

/** The first component that uses this has the phone located: a start of the app alone doesn't. */
export function useQiblaContext(): QiblaContextValue {
  const keeper = use(QiblaContext);
  if (!keeper) throw new Error('useQiblaContext must be used within QiblaProvider');
  const { store, follow, recalculate } = keeper;
  const { location, source, isLoading } = useLocation();
  useEffect(() => follow({ location, source, isLoading }), [follow, location, source, isLoading]);
  return { ...useStore(store), recalculate };
}
