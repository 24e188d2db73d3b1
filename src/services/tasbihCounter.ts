import { createStore } from 'zustand/vanilla';
import { onBackground, onForeground } from '@/platform/lifecycle';
import { onDataCleared } from '@/storage/dataCleared';
import { hasWorked } from '@/utils/hasWorked';
import { getTodayInTimezone } from '@/utils/timezone';
import { tasbih } from './account/accountBackup/tasbih';
import {
  countDays,
  emptyDay,
  MOST_DAYS,
  noCounts,
  sum,
  type TasbihDailyStats,
  type TasbihData,
  tasbihRecord,
  ZIKIR_KEYS,
  type ZikirCounts,
  type ZikirKey,
} from './tasbihRecord';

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
  /** Epoch milliseconds, while the tasbih is open: since when time runs. */
  sessionStartTime: number | null;
  /** Until when time runs on without another count. */
  sessionRestsAt: number;
  /** The day's time before `sessionStartTime`. */
  baseTimeSeconds: number;
  lastAction: Undo | null;
  isSetComplete: boolean;
}

/** What the cards show a round against, whatever target is chosen. */
export const USUAL_TARGET = 33;
const WRITE_DELAY_MS = 2000;

const hasSet = (counts: ZikirCounts, target: number) => ZIKIR_KEYS.every((key) => counts[key] >= target);

/** Who hasn't counted for so long has laid the phone aside. */
const REST_AFTER_MS = 60_000;

type Session = Pick<TasbihState, 'sessionStartTime' | 'sessionRestsAt' | 'baseTimeSeconds'>;

/** The day's time spent counting: up to now, or while it rests up to the last count. */
export function sessionSeconds({ sessionStartTime: start, sessionRestsAt, baseTimeSeconds }: Session): number {
  const now = Date.now();
  const passed = start === null ? 0 : (now <= sessionRestsAt ? now : sessionRestsAt - REST_AFTER_MS) - start;
  return baseTimeSeconds + Math.max(0, Math.floor(passed / 1000));
}

const timeOfToday = (state: TasbihState) => (state.sessionStartTime === null ? state.today.timeSpentSeconds : sessionSeconds(state));

/** Time runs on with a count, or anew after a rest. */
function runOn(session: Session): Partial<Session> {
  const now = Date.now();
  const { sessionStartTime: start, sessionRestsAt } = session;
  if (start === null) return {};
  const isRunning = start <= now && now <= sessionRestsAt;
  return {
    sessionRestsAt: now + REST_AFTER_MS,
    ...(!isRunning && { sessionStartTime: now, baseTimeSeconds: sessionSeconds(session) }),
  };
}

const dataOf = (state: TasbihState): TasbihData => {
  const { today, history, soundEnabled, autoAdvance } = state;
  return { today: { ...today, timeSpentSeconds: timeOfToday(state) }, history, soundEnabled, autoAdvance };
};

const addDays = (a: TasbihDailyStats, b: TasbihDailyStats) => countDays(a, b, (one, other) => one + other);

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
    sessionRestsAt: 0,
    baseTimeSeconds: 0,
    lastAction: null,
    isSetComplete: false,
  }));
  const { getState, setState } = store;
  /** Switches set before the stored record was read: they stand. */
  let early: Partial<Pick<TasbihData, 'soundEnabled' | 'autoAdvance'>> = {};
  let isLoaded = false;
  let isUnsaved = false;
  /** What is stored, as far as is known here. */
  let kept: TasbihData | undefined;
  let writing: TasbihData | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Resolves to whether all is kept now; what isn't is written again later. */
  const write = async (): Promise<boolean> => {
    clearTimeout(timer);
    timer = undefined;
    isUnsaved = true;
    // A record that hasn't been read is never written over.
    if (!isLoaded) return false;
    isUnsaved = false;
    // `dataOf` waits for its turn: then counts that come from an account meanwhile are in it.
    const isKept = await hasWorked(tasbihRecord.update(() => (writing = dataOf(getState()))));
    if (!isKept) isUnsaved = true;
    return isKept;
  };

  /** Another phone's counts came in with the account's records. */
  const takeIn = (data: TasbihData) => {
    if (data !== writing && isLoaded) {
      const state = getState();
      const { today, history } = tasbih.join(dataOf(state), data, kept!);
      setState({
        today,
        history,
        baseTimeSeconds: today.timeSpentSeconds,
        sessionStartTime: state.sessionStartTime && Date.now(),
        lastAction: null,
      });
    }
    kept = data;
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
    const read = await tasbihRecord.read();
    if (isLoaded) return;
    isLoaded = true;
    const stored = (kept ??= read);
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
      tasbihRecord.subscribe(takeIn),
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
    const { activeZikir, currentZikirs, currentRounds, today, target, autoAdvance, isSetComplete, ...session } = getState();
    const current = { ...currentZikirs, [activeZikir]: currentZikirs[activeZikir] + 1 };
    const zikirs = { ...today.zikirs, [activeZikir]: today.zikirs[activeZikir] + 1 };
    const count = current[activeZikir];
    const roundCompleted = count % target === 0;
    const advanced = roundCompleted && autoAdvance;
    const newZikir = advanced ? ZIKIR_KEYS[(ZIKIR_KEYS.indexOf(activeZikir) + 1) % ZIKIR_KEYS.length]! : activeZikir;
    const setCompleted = advanced && newZikir === ZIKIR_KEYS[0] && hasSet(zikirs, target);
    setState({
      ...runOn(session),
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
      // Time rests until the first count.
      setState(({ today }) => ({ sessionStartTime: Date.now(), sessionRestsAt: 0, baseTimeSeconds: today.timeSpentSeconds }));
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
