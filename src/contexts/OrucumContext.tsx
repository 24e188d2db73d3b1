import { createContext, type ReactNode, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { storage } from '@/platform/storage';
import { fetchRamadanInfo } from '@/services/holyDays';
import { placeRecord } from '@/services/placeRecord';
import { createFastingDays, createInitialState, type FastingDay, orucumRecord, type OrucumState } from '@/services/orucumRecord';
import { isRamadanMonth } from '@/utils/ramadan';

export interface OrucumContextValue {
  isOrucumActive: boolean;
  isRamadan: boolean;
  /** Empty until the stored record has been read. */
  fastingDays: FastingDay[];
  completedDaysCount: number;
  /** Resolves to whether the change was kept. */
  toggleOrucum: () => Promise<boolean>;
  markDayComplete: (day: number) => void;
  markDayMissed: (day: number) => void;
  resetFastingDays: () => void;
  /** Tells whether it is Ramadan where the user is, which counts for more than what the backend says. */
  setRamadanFromApi: (isRamadan: boolean) => void;
}

/** Ramadan switches the tracker on once, so that whoever then switches it off isn't overruled; its end switches it off. */
const followRamadan = (isRamadan: boolean, state: OrucumState): OrucumState =>
  isRamadan === state.wasRamadan ? state : { ...state, active: isRamadan, wasRamadan: isRamadan };

const OrucumContext = createContext<OrucumContextValue | null>(null);

export function OrucumProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState<OrucumState>({ active: false, wasRamadan: false, days: [] });
  const [isRamadan, setRamadan] = useState(false);
  const isToldByPlace = useRef(false);

  const change = (next: (current: OrucumState) => OrucumState): Promise<boolean> =>
    orucumRecord.update(next).then(
      () => true,
      () => {
        // What can't be stored holds until the app is closed.
        setState(next);
        return false;
      },
    );

  const applyRamadan = async (flag: boolean) => {
    setRamadan(flag);
    const stored = await orucumRecord.read().catch(() => undefined);
    if (!stored || followRamadan(flag, stored) !== stored) void change((current) => followRamadan(flag, current));
  };

  const askBackend = useEffectEvent(async () => {
    // The very first list of fasting days is stored at once: its dates count from the day on which it was made.
    if ((await storage.getItem(orucumRecord.key).catch(() => '')) === null) await change((list) => list);
    const place = await placeRecord.read().catch(() => undefined);
    const flag = await fetchRamadanInfo(undefined, place?.location?.months).then(
      (info) => info.isRamadan === true,
      () => isRamadanMonth(new Date()),
    );
    if (!isToldByPlace.current) await applyRamadan(flag);
  });
  useEffect(() => {
    const stopListening = orucumRecord.subscribe(setState);
    orucumRecord
      .read()
      .catch(createInitialState)
      // A change made meanwhile has set the state already, with the stored values in it.
      .then((stored) => setState((current) => (current.days.length > 0 ? current : stored)));
    const asking = runAfterInteractions(() => void askBackend());
    return () => {
      asking.cancel();
      stopListening();
    };
  }, []);

  const setStatus = (day: number, status: FastingDay['status']) =>
    change((current) => ({
      ...current,
      days: current.days.map((fast) => (fast.day === day ? { ...fast, status } : fast)),
    }));

  const value: OrucumContextValue = {
    isOrucumActive: state.active,
    isRamadan,
    fastingDays: state.days,
    completedDaysCount: state.days.filter(({ status }) => status === 'completed').length,
    toggleOrucum: () => change((current) => ({ ...current, active: !current.active })),
    markDayComplete: (day) => setStatus(day, 'completed'),
    markDayMissed: (day) => setStatus(day, 'missed'),
    resetFastingDays: () => change((current) => ({ ...current, days: createFastingDays() })),
    setRamadanFromApi(flag) {
      isToldByPlace.current = true;
      void applyRamadan(flag);
    },
  };
  return <OrucumContext value={value}>{children}</OrucumContext>;
}

export function useOrucum(): OrucumContextValue {
  const value = use(OrucumContext);
  if (!value) throw new Error('useOrucum must be used within OrucumProvider');
  return value;
}
