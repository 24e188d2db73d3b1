import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { storage } from '@/platform/storage';
import { createTaskQueue } from '@/utils/taskQueue';

/** Whose clock the prayer times are compared with: the place's or the device's own. */
export type TimezoneMode = 'location' | 'device';

export interface TimezoneContextValue {
  timezoneMode: TimezoneMode;
  /** Resolves once the choice is stored; one that can't be stored changes nothing. */
  setTimezoneMode: (mode: TimezoneMode) => Promise<void>;
  isLoading: boolean;
}

const STORAGE_KEY = '@kestrun_timezone_mode';

const TimezoneContext = createContext<TimezoneContextValue | null>(null);

export function TimezoneProvider({ children }: { children: ReactNode }) {
  // Reading and writing take turns, so that the last choice stands.
  const [inTurn] = useState(createTaskQueue);
  const [timezoneMode, setMode] = useState<TimezoneMode>('location');
  const [isLoading, setLoading] = useState(true);

  useEffect(() => {
    const load = async () => {
      const stored = await storage.getItem(STORAGE_KEY);
      if (stored === 'location' || stored === 'device') setMode(stored);
    };
    void inTurn(load)
      .catch(() => undefined)
      .then(() => setLoading(false));
  }, [inTurn]);

  const setTimezoneMode = (mode: TimezoneMode) =>
    inTurn(async () => {
      await storage.setItem(STORAGE_KEY, mode);
      setMode(mode);
    }).catch(() => undefined);

  return <TimezoneContext value={{ timezoneMode, setTimezoneMode, isLoading }}>{children}</TimezoneContext>;
}

export function useTimezoneMode(): TimezoneContextValue {
  const value = use(TimezoneContext);
  if (!value) throw new Error('useTimezoneMode must be used within TimezoneProvider');
  return value;
}
