import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { parseMadhab, parseMethod } from '@/constants/calculationMethods';
import { DEFAULT_MADHAB, DEFAULT_METHOD } from '@/constants/defaults';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { acceptedOf, type Choice, keepChoice, readChoice, readPicked } from '@/services/methodChoice';
import { firstLaunchSyncIfNeeded, flushSyncQueue } from '@/services/prayerPreferencesSync';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { useStoredText } from '@/storage/useStoredText';

export interface CalculationMethodContextValue {
  /** An id of the catalogue. */
  method: string;
  madhab: string;
  /** Until the stored choice has been read. */
  isLoading: boolean;
  /** Like `setMadhab`, resolves to whether the choice was kept for the next start. */
  setMethod: (method: string) => Promise<boolean>;
  setMadhab: (madhab: string) => Promise<boolean>;
  /** The user has picked the method; otherwise the app has, or the default holds. */
  isOwnChoice: boolean;
  /** Takes what is usual at the user's place for all that they haven't picked themselves. */
  suggest: (usual: Choice) => Promise<void>;
  /** Takes what the user has picked on another phone for all that they haven't picked here. */
  adopt: (choice: Choice) => Promise<void>;
  /** Rises with every choice, also of what was chosen already: prayer times are then fetched anew. */
  version: number;
}

const { method: METHOD_KEY, madhab: MADHAB_KEY, methodIsSuggested: SUGGESTED_KEY } = FIRST_RECORDS;

const CalculationMethodContext = createContext<CalculationMethodContextValue | null>(null);

export function CalculationMethodProvider({ children }: { children: ReactNode }) {
  const texts = [useStoredText(METHOD_KEY), useStoredText(MADHAB_KEY), useStoredText(SUGGESTED_KEY)];
  const isLoading = texts.includes(undefined);
  // Apart from what was stored, so that a choice made before that has been read stands.
  const [chosen, setChosen] = useState<Choice & { isSuggested?: boolean; version: number }>({ version: 0 });
  const method = chosen.method ?? parseMethod(texts[0]);
  const madhab = chosen.madhab ?? parseMadhab(texts[1]);
  /** Both are what the app took for usual, and give way to what it learns later. */
  const isSuggested = chosen.isSuggested ?? texts[2] === 'true';

  useEffect(() => {
    if (isLoading) return;
    const task = runAfterInteractions(() => {
      void firstLaunchSyncIfNeeded(readPicked);
      void flushSyncQueue();
    });
    return () => task.cancel();
  }, [isLoading]);

  const choose = async (choice: Choice, isSuggestion: boolean) => {
    setChosen((before) => ({ ...before, ...choice, isSuggested: isSuggestion, version: before.version + 1 }));
    return keepChoice(choice, isSuggestion);
  };

  /** Takes what the user hasn't picked here. */
  const takeOver = async (offered: Choice, isSuggestion: boolean) => {
    // Read anew: what couldn't be read at the start mustn't be written over.
    const kept = await readChoice().catch(() => undefined);
    const accepted = kept && acceptedOf(offered, { ...kept, ...chosen }, isSuggestion);
    if (accepted) await choose(accepted.choice, accepted.isSuggestion);
  };

  const value: CalculationMethodContextValue = {
    method: method ?? DEFAULT_METHOD,
    madhab: madhab ?? DEFAULT_MADHAB,
    isLoading,
    version: chosen.version,
    isOwnChoice: method !== undefined && !isSuggested,
    setMethod: (wanted) => choose({ method: wanted }, false),
    setMadhab: (wanted) => choose({ madhab: wanted }, false),
    suggest: (usual) => takeOver(usual, true),
    adopt: (choice) => takeOver(choice, false),
  };
  return <CalculationMethodContext value={value}>{children}</CalculationMethodContext>;
}

export function useCalculationMethod(): CalculationMethodContextValue {
  const value = use(CalculationMethodContext);
  if (!value) throw new Error('useCalculationMethod must be used within a CalculationMethodProvider');
  return value;
}
