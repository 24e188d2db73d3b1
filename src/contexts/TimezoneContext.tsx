import { createContext, type ReactNode, use, useState } from 'react';
import { storage } from '@/platform/storage';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { useStoredText } from '@/storage/useStoredText';
import { createTaskQueue } from '@/utils/taskQueue';

/** Whose clock the prayer times are compared with: the place's or the device's own. */
export type TimezoneMode = 'location' | 'device';

export interface TimezoneContextValue {
  timezoneMode: TimezoneMode;
  /** Resolves with whether the choice could be stored; otherwise it changes nothing. */
  setTimezoneMode: (mode: TimezoneMode) => Promise<boolean>;
  isLoading: boolean;
}

export const readTimezoneMode = (stored: unknown): TimezoneMode => (stored === 'device' ? 'device' : 'location');

const TimezoneContext = createContext<TimezoneContextValue | null>(null);

export function TimezoneProvider({ children }: { children: ReactNode }) {
  // Choices are written one after another, so that the last one stands.
  const [inTurn] = useState(createTaskQueue);
  const stored = useStoredText(FIRST_RECORDS.timezoneMode);
  const [chosen, setChosen] = useState<TimezoneMode>();

  const setTimezoneMode = (mode: TimezoneMode) =>
    inTurn(async () => {
      await storage.setItem(FIRST_RECORDS.timezoneMode, mode);
      setChosen(mode);
      return true;
    }).catch(() => false);

  const timezoneMode = chosen ?? readTimezoneMode(stored);
  return <TimezoneContext value={{ timezoneMode, setTimezoneMode, isLoading: stored === undefined }}>{children}</TimezoneContext>;
}

export function useTimezoneMode(): TimezoneContextValue {
  const value = use(TimezoneContext);
  if (!value) throw new Error('useTimezoneMode must be used within TimezoneProvider');
  return value;
}
