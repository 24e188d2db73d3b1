import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createQiblaKeeper, type QiblaState } from '@/services/qiblaKeeper';
import { useLocation } from './LocationContext';

export type { QiblaData } from '@/services/qiblaKeeper';

export interface QiblaContextValue extends QiblaState {
  recalculate: () => Promise<void>;
}

const QiblaContext = createContext<QiblaContextValue | null>(null);

export function QiblaProvider({ children }: { children: ReactNode }) {
  const { location, source, isLoading } = useLocation();
  const [{ store, follow, stop, recalculate }] = useState(createQiblaKeeper);
  const state = useStore(store);

  useEffect(() => follow({ location, source, isLoading }), [follow, location, source, isLoading]);
  useEffect(() => stop, [stop]);

  return <QiblaContext value={{ ...state, recalculate }}>{children}</QiblaContext>;
}

export function useQiblaContext(): QiblaContextValue {
  const value = use(QiblaContext);
  if (!value) throw new Error('useQiblaContext must be used within QiblaProvider');
  return value;
}
