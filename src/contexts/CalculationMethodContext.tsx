import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { DEFAULT_MADHAB, DEFAULT_METHOD } from '@/constants/defaults';
import { storage } from '@/platform/storage';
import { firstLaunchSyncIfNeeded, flushSyncQueue, syncPrayerPreferences } from '@/services/prayerPreferencesSync';

export interface CalculationMethodContextValue {
  /** An id of the catalogue, or one that only the backend knows. */
  method: string;
  madhab: string;
  /** Until the stored choice has been read. */
  isLoading: boolean;
  setMethod: (method: string) => Promise<void>;
  setMadhab: (madhab: string) => Promise<void>;
  /** Rises with every choice, also of what was chosen already: prayer times are then fetched anew. */
  version: number;
}

interface Choice {
  method?: string;
  madhab?: string;
}

const METHOD_KEY = 'calculation_method';
const MADHAB_KEY = 'madhab';

const CalculationMethodContext = createContext<CalculationMethodContextValue | null>(null);

const readStored = () => Promise.all([storage.getItem(METHOD_KEY), storage.getItem(MADHAB_KEY)]);

async function readPreferences() {
  const [calculationMethod, madhab] = await readStored();
  return { calculationMethod, madhab };
}

const store = (key: string, value: string) => storage.setItem(key, value).catch(() => undefined);

export function CalculationMethodProvider({ children }: { children: ReactNode }) {
  const [stored, setStored] = useState<Choice>({});
  // Apart from what was stored, so that a choice made before that has been read stands.
  const [chosen, setChosen] = useState<Choice & { version: number }>({ version: 0 });
  const [isLoading, setLoading] = useState(true);

  useEffect(() => {
    const load = async () => {
      const [method, madhab] = await readStored();
      setStored({ method: method || undefined, madhab: madhab || undefined });
      void firstLaunchSyncIfNeeded(readPreferences);
      void flushSyncQueue();
    };
    void load()
      .catch(() => undefined)
      .then(() => setLoading(false));
  }, []);

  const choose = (choice: Choice) => setChosen((before) => ({ ...before, ...choice, version: before.version + 1 }));

  const value: CalculationMethodContextValue = {
    method: chosen.method ?? stored.method ?? DEFAULT_METHOD,
    madhab: chosen.madhab ?? stored.madhab ?? DEFAULT_MADHAB,
    isLoading,
    version: chosen.version,
    setMethod: async (method) => {
      choose({ method });
      await store(METHOD_KEY, method);
      void syncPrayerPreferences({ calculationMethod: method });
    },
    setMadhab: async (madhab) => {
      choose({ madhab });
      await store(MADHAB_KEY, madhab);
      void syncPrayerPreferences({ madhab });
    },
  };
  return <CalculationMethodContext value={value}>{children}</CalculationMethodContext>;
}

export function useCalculationMethod(): CalculationMethodContextValue {
  const value = use(CalculationMethodContext);
  if (!value) throw new Error('useCalculationMethod must be used within a CalculationMethodProvider');
  return value;
}
