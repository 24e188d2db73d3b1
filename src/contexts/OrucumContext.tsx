import { createContext, type ReactNode, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { fetchRamadanInfo } from '@/services/holyDays';
import { createStoredRecord } from '@/storage/storedRecord';
import { isoDate } from '@/utils/isoDate';
import { isRecord } from '@/utils/json';
import { isRamadanMonth } from '@/utils/ramadan';
import { DAY_MS } from '@/utils/wallClock';

export interface FastingDay {
  /** Which fast, from 1 to 30. */
  day: number;
  status: 'completed' | 'today' | 'upcoming' | 'missed';
  /** YYYY-MM-DD */
  date: string;
}

interface OrucumState {
  active: boolean;
  /** Ramadan has switched the tracker on, and will switch it off. */
  wasRamadan: boolean;
  days: FastingDay[];
}

export interface OrucumContextValue {
  isOrucumActive: boolean;
  isRamadan: boolean;
  /** Empty until the stored record has been read. */
  fastingDays: FastingDay[];
  completedDaysCount: number;
  /** Resolves to whether it was kept. */
  toggleOrucum: () => Promise<boolean>;
  markDayComplete: (day: number) => void;
  markDayMissed: (day: number) => void;
  resetFastingDays: () => void;
  /** Tells whether it is Ramadan where the user is, which counts for more than what the backend says. */
  setRamadanFromApi: (isRamadan: boolean) => void;
}

const DAY_COUNT = 30;
const TODAY = 15;

/** Thirty fasts with today in their middle. */
function createFastingDays(): FastingDay[] {
  return Array.from({ length: DAY_COUNT }, (_, index) => {
    const day = index + 1;
    const status = day < TODAY ? 'completed' : day === TODAY ? 'today' : 'upcoming';
    return { day, status, date: isoDate(Date.now() + (day - TODAY) * DAY_MS) };
  });
}

const createInitialState = (): OrucumState => ({ active: false, wasRamadan: false, days: createFastingDays() });

const isFastingDay = (value: unknown): value is FastingDay =>
  isRecord(value) && typeof value.day === 'number' && typeof value.status === 'string';

const orucumRecord = createStoredRecord<OrucumState>({
  key: '@kestrun_orucum_state',
  parse(stored) {
    if (!isRecord(stored)) return undefined;
    const days = Array.isArray(stored.days) ? stored.days.filter(isFastingDay) : [];
    return {
      active: stored.active === true,
      wasRamadan: stored.wasRamadan === true,
      days: days.length > 0 ? days : createFastingDays(),
    };
  },
  empty: createInitialState,
});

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
    const flag = await fetchRamadanInfo().then(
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
      // A change made meanwhile has told of itself, with the stored values in it.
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
