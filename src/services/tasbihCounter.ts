import { createStore } from 'zustand/vanilla';
import { onBackground, onForeground } from '@/platform/lifecycle';
import { onDataCleared } from '@/storage/dataCleared';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { getTodayInTimezone } from '@/utils/timezone';

/** The three phrases, in the order in which a round leads on to the next. */
export const ZIKIR_KEYS = ['subhanallah', 'elhamdulillah', 'allahuekber'] as const;

export type ZikirKey = (typeof ZIKIR_KEYS)[number];
export type ZikirCounts = Record<ZikirKey, number>;

export interface TasbihDailyStats {
  /** YYYY-MM-DD, the device's own. */
  date: string;
  totalCount: number;
  rounds: number;
  timeSpentSeconds: number;
  zikirs: ZikirCounts;
}

export interface TasbihData {
  today: TasbihDailyStats;
  /** Earlier days on which something was counted, newest first. */
  history: TasbihDailyStats[];
  soundEnabled: boolean;
  autoAdvance: boolean;
}

export interface TasbihIncrementResult {
  roundCompleted: boolean;
  setCompleted: boolean;
  advanced: boolean;
  newZikir: ZikirKey;
}

interface Undo {
  previousCurrentZikirs: ZikirCounts;
  previousCurrentRounds: number;
  previousTodayStats: TasbihDailyStats;
}

export interface TasbihState extends TasbihData {
  /** Counted since the app's start, the last reset or the day's beginning. */
  currentZikirs: ZikirCounts;
  currentRounds: number;
  activeZikir: ZikirKey;
  /** How many counts make a round. */
  target: number;
  /** Epoch milliseconds, while the tasbih is open. */
  sessionStartTime: number | null;
  /** The day's time before this session. */
  baseTimeSeconds: number;
  lastAction: Undo | null;
  isSetComplete: boolean;
}

/** What the cards show a round against, whatever target is chosen. */
export const USUAL_TARGET = 33;
const MOST_DAYS = 365;
const WRITE_DELAY_MS = 2000;

const noCounts = (): ZikirCounts => ({ subhanallah: 0, elhamdulillah: 0, allahuekber: 0 });
const sum = (counts: ZikirCounts) => ZIKIR_KEYS.reduce((total, key) => total + counts[key], 0);
const hasSet = (counts: ZikirCounts, target: number) => ZIKIR_KEYS.every((key) => counts[key] >= target);

const emptyDay = (date = getTodayInTimezone()): TasbihDailyStats => ({
  date,
  totalCount: 0,
  rounds: 0,
  timeSpentSeconds: 0,
  zikirs: noCounts(),
});

const wholeNumber = (value: unknown) => (Number.isInteger(value) && (value as number) > 0 ? (value as number) : 0);

function parseDay(value: unknown): TasbihDailyStats[] {
  if (!isRecord(value) || typeof value.date !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(value.date)) return [];
  const stored = isRecord(value.zikirs) ? value.zikirs : {};
  const zikirs = noCounts();
  for (const key of ZIKIR_KEYS) zikirs[key] = wholeNumber(stored[key]);
  return [
    {
      date: value.date,
      totalCount: sum(zikirs),
      rounds: wholeNumber(value.rounds),
      timeSpentSeconds: wholeNumber(value.timeSpentSeconds),
      zikirs,
    },
  ];
}

export const tasbihRecord = createStoredRecord<TasbihData>({
  key: '@tasbih_data_v2',
  parse: (stored) =>
    isRecord(stored)
      ? {
          today: parseDay(stored.today)[0] ?? emptyDay(),
          history: Array.isArray(stored.history) ? stored.history.flatMap(parseDay) : [],
          soundEnabled: stored.soundEnabled !== false,
          autoAdvance: stored.autoAdvance !== false,
        }
      : undefined,
  empty: () => ({ today: emptyDay(), history: [], soundEnabled: true, autoAdvance: true }),
});

const secondsSince = (start: number | null) => (start === null ? 0 : Math.max(0, Math.floor((Date.now() - start) / 1000)));

const timeOfToday = ({ sessionStartTime, baseTimeSeconds, today }: TasbihState) =>
  sessionStartTime === null ? today.timeSpentSeconds : baseTimeSeconds + secondsSince(sessionStartTime);

const addDays = (a: TasbihDailyStats, b: TasbihDailyStats): TasbihDailyStats => {
  const zikirs = noCounts();
  for (const key of ZIKIR_KEYS) zikirs[key] = a.zikirs[key] + b.zikirs[key];
  return {
    date: a.date,
    totalCount: sum(zikirs),
    rounds: a.rounds + b.rounds,
    timeSpentSeconds: a.timeSpentSeconds + b.timeSpentSeconds,
    zikirs,
  };
};

/** Makes `date` the day that is counted. What was counted before goes into the history; a date that is there goes on. */
function turnTo(date: string, { today, history, ...rest }: TasbihData): TasbihData {
  if (today.date === date) return { today, history, ...rest };
  const days = today.totalCount > 0 ? [today, ...history.filter((day) => day.date !== today.date)] : history;
  return {
    ...rest,
    today: days.find((day) => day.date === date) ?? emptyDay(date),
    history: days.filter((day) => day.date !== date).slice(0, MOST_DAYS),
  };
}

/** Counts the tasbih, day by day, and keeps it. Each step changes memory at once; writing follows behind. */
export function createTasbihCounter() {
  const store = createStore<TasbihState>(() => ({
    today: emptyDay(),
    history: [],
    soundEnabled: true,
    autoAdvance: true,
    currentZikirs: noCounts(),
    currentRounds: 0,
    activeZikir: 'subhanallah',
    target: USUAL_TARGET,
    sessionStartTime: null,
    baseTimeSeconds: 0,
    lastAction: null,
    isSetComplete: false,
  }));
  const { getState, setState } = store;
  /** Switches set before the stored record was read: they stand. */
  let early: Partial<Pick<TasbihData, 'soundEnabled' | 'autoAdvance'>> = {};
  let isLoaded = false;
  let isUnsaved = false;
  let own: TasbihData | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Resolves to whether all is kept now; what isn't is written again later. */
  const write = async (): Promise<boolean> => {
    clearTimeout(timer);
    timer = undefined;
    isUnsaved = true;
    // A record that hasn't been read is never written over.
    if (!isLoaded) return false;
    isUnsaved = false;
    const state = getState();
    const { history, soundEnabled, autoAdvance } = state;
    const data = { today: { ...state.today, timeSpentSeconds: timeOfToday(state) }, history, soundEnabled, autoAdvance };
    own = data;
    return tasbihRecord.update(() => data).then(
      () => true,
      () => {
        isUnsaved = true;
        return false;
      },
    );
  };

  const writeSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(write, WRITE_DELAY_MS);
  };

  /** A new day begins with whatever comes first: a count, an opening or a return to the app. */
  const enterToday = () => {
    const state = getState();
    const date = getTodayInTimezone();
    if (state.today.date === date) return;
    const isOpen = state.sessionStartTime !== null;
    const { today, history } = turnTo(date, { ...state, today: { ...state.today, timeSpentSeconds: timeOfToday(state) } });
    setState({
      today,
      history,
      baseTimeSeconds: today.timeSpentSeconds,
      sessionStartTime: isOpen ? Date.now() : null,
      lastAction: null,
      isSetComplete: false,
      // Whoever is counting at midnight isn't set back to the start.
      ...(!isOpen && { currentZikirs: noCounts(), currentRounds: 0 }),
    });
  };

  const load = async () => {
    const stored = await tasbihRecord.read();
    if (isLoaded) return;
    isLoaded = true;
    enterToday();
    const state = getState();
    const { today, ...rest } = turnTo(state.today.date, stored);
    const joined = addDays(today, state.today);
    setState({
      ...rest,
      ...early,
      today: joined,
      baseTimeSeconds: state.baseTimeSeconds + today.timeSpentSeconds,
      lastAction: state.lastAction && {
        ...state.lastAction,
        previousTodayStats: addDays(today, state.lastAction.previousTodayStats),
      },
      isSetComplete: state.isSetComplete || hasSet(joined.zikirs, USUAL_TARGET),
    });
    if (isUnsaved) write();
  };

  const start = () => {
    const tryLoad = () => void load().catch(() => undefined);
    tryLoad();
    const stops = [
      onForeground(() => {
        if (isLoaded) enterToday();
        else tryLoad();
      }),
      onBackground(() => {
        if (timer || isUnsaved || getState().sessionStartTime !== null) write();
      }),
      // Days that another phone had counted come back with the account.
      tasbihRecord.subscribe((data) => {
        if (data === own || !isLoaded) return;
        const { today, history } = getState();
        const known = new Set([today, ...history].map(({ date }) => date));
        const added = [data.today, ...data.history].filter(({ date, totalCount }) => totalCount > 0 && !known.has(date));
        const isToday = today.totalCount === 0 && data.today.date === today.date;
        setState({
          today: isToday ? data.today : today,
          history: [...history, ...added].sort((a, b) => (a.date < b.date ? 1 : -1)).slice(0, MOST_DAYS),
        });
      }),
      onDataCleared(tasbihRecord.key, () => {
        clearTimeout(timer);
        timer = undefined;
        isUnsaved = false;
        early = {};
        const { target, sessionStartTime } = getState();
        setState({ ...store.getInitialState(), today: emptyDay(), target, sessionStartTime: sessionStartTime && Date.now() });
      }),
    ];
    return () => {
      if (timer) write();
      stops.forEach((stop) => stop());
    };
  };

  const incrementCount = (): TasbihIncrementResult => {
    enterToday();
    const { activeZikir, currentZikirs, currentRounds, today, target, autoAdvance, isSetComplete } = getState();
    const current = { ...currentZikirs, [activeZikir]: currentZikirs[activeZikir] + 1 };
    const zikirs = { ...today.zikirs, [activeZikir]: today.zikirs[activeZikir] + 1 };
    const count = current[activeZikir];
    const roundCompleted = count % target === 0;
    const advanced = roundCompleted && autoAdvance;
    const newZikir = advanced ? ZIKIR_KEYS[(ZIKIR_KEYS.indexOf(activeZikir) + 1) % ZIKIR_KEYS.length]! : activeZikir;
    const setCompleted = advanced && newZikir === ZIKIR_KEYS[0] && hasSet(zikirs, target);
    setState({
      currentZikirs: current,
      currentRounds: currentRounds + Number(roundCompleted),
      today: { ...today, zikirs, totalCount: sum(zikirs), rounds: today.rounds + Number(roundCompleted) },
      activeZikir: newZikir,
      isSetComplete: isSetComplete || setCompleted,
      lastAction: { previousCurrentZikirs: currentZikirs, previousCurrentRounds: currentRounds, previousTodayStats: today },
    });
    if (roundCompleted || [0, 10, 20, 30].includes(count % USUAL_TARGET)) write();
    else writeSoon();
    return { roundCompleted, setCompleted, advanced, newZikir };
  };

  const choose = (choice: typeof early) => {
    if (!isLoaded) early = { ...early, ...choice };
    setState(choice);
    write();
  };

  return {
    store,
    /** Reads what is stored and follows the app; returns the way to stop. */
    start,
    incrementCount,
    undoLastCount(): void {
      const { lastAction } = getState();
      if (!lastAction) return;
      setState({
        currentZikirs: lastAction.previousCurrentZikirs,
        currentRounds: lastAction.previousCurrentRounds,
        today: lastAction.previousTodayStats,
        lastAction: null,
      });
      write();
    },
    resetAllCounts(): void {
      enterToday();
      setState(({ today }) => ({
        currentZikirs: noCounts(),
        currentRounds: 0,
        activeZikir: ZIKIR_KEYS[0],
        today: { ...emptyDay(today.date), timeSpentSeconds: today.timeSpentSeconds },
        lastAction: null,
        isSetComplete: false,
      }));
      write();
    },
    setActiveZikir: (activeZikir: ZikirKey): void => setState({ activeZikir }),
    setTarget: (target: number): void => setState({ target }),
    startSession(): void {
      enterToday();
      setState(({ today }) => ({ sessionStartTime: Date.now(), baseTimeSeconds: today.timeSpentSeconds }));
    },
    /** Resolves to whether the counts are kept. */
    endSession(): Promise<boolean> {
      const state = getState();
      const seconds = timeOfToday(state);
      setState({ sessionStartTime: null, baseTimeSeconds: seconds, today: { ...state.today, timeSpentSeconds: seconds } });
      return write();
    },
    setSoundEnabled: (soundEnabled: boolean): void => choose({ soundEnabled }),
    setAutoAdvance: (autoAdvance: boolean): void => choose({ autoAdvance }),
  };
}
