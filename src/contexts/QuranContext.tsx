import { createContext, type ReactNode, useEffect, useState } from 'react';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { likeDefaults } from '@/utils/likeDefaults';

const SAVE_AFTER_MS = 1000;

const DEFAULTS = {
  arabicFontSize: 26,
  mealFontSize: 15,
  okunusFontSize: 14,
  showMeal: true,
  showOkunus: true,
  showTecvid: false,
  readingMode: 'scroll',
  translationSource: 'diyanet',
};
type ReadingSettings = typeof DEFAULTS;

export interface QuranContextValue {
  readingSettings: ReadingSettings;
  isLoading: boolean;
  updateReadingSettings: (changes: Partial<ReadingSettings>) => void;
}

/** Its other fields belong to imports that may still have to read them. */
interface LegacyQuranState {
  readingSettings?: unknown;
  [field: string]: unknown;
}

const record = createStoredRecord<LegacyQuranState>({
  key: '@kestrun_quran_state',
  parse: (stored) => (isRecord(stored) ? stored : undefined),
  empty: () => ({}),
});

export const QuranContext = createContext<QuranContextValue | null>(null);

/** Reader settings as earlier versions knew them; today's reader has its own in the Quran store. */
export function QuranProvider({ children }: { children: ReactNode }) {
  const [readingSettings, setReadingSettings] = useState(DEFAULTS);
  const [isLoading, setLoading] = useState(true);

  useEffect(() => {
    record
      .read()
      .then((stored) => setReadingSettings(likeDefaults(DEFAULTS, stored.readingSettings)))
      .catch(() => undefined)
      .then(() => setLoading(false));
  }, []);

  useEffect(() => {
    if (isLoading) return;
    const save = () => void record.update((stored) => ({ ...stored, readingSettings })).catch(() => undefined);
    const timer = setTimeout(save, SAVE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isLoading, readingSettings]);

  const updateReadingSettings = (changes: Partial<ReadingSettings>) =>
    setReadingSettings((before) => ({ ...before, ...changes }));
  return <QuranContext value={{ readingSettings, isLoading, updateReadingSettings }}>{children}</QuranContext>;
}
