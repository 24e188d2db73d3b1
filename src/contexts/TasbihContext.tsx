import { createContext, memo, type ReactNode, use, useEffect, useState } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import { useEverySecond } from '@/hooks/useEverySecond';
import { useStoreInView } from '@/hooks/useStoreInView';
import { useToday } from '@/hooks/useToday';
import { useTranslation } from '@/i18n';
import { createTasbihCounter, sessionSeconds, type TasbihState, USUAL_TARGET } from '@/services/tasbihCounter';
import { noCounts, ZIKIR_KEYS, type ZikirCounts, type ZikirKey } from '@/services/tasbihRecord';
import { minutesAndSeconds } from '@/utils/minutesAndSeconds';

export type { TasbihIncrementResult } from '@/services/tasbihCounter';
export type { TasbihDailyStats, ZikirKey } from '@/services/tasbihRecord';

type TasbihCounter = ReturnType<typeof createTasbihCounter>;

export type TasbihWidgetData = Record<ZikirKey, { current: number; target: number }>;

export interface TasbihContextValue
  extends Omit<TasbihState, 'today' | 'lastAction'>,
    Omit<TasbihCounter, 'store' | 'start'> {
  todayStats: TasbihState['today'];
  isSessionActive: boolean;
  canUndo: boolean;
  widgetData: TasbihWidgetData;
}

const TasbihContext = createContext<TasbihCounter | null>(null);

export function TasbihProvider({ children }: { children: ReactNode }) {
  const [counter] = useState(createTasbihCounter);
  useEffect(() => counter.start(), [counter]);
  return <TasbihContext value={counter}>{children}</TasbihContext>;
}

function useCounter(): TasbihCounter {
  const counter = use(TasbihContext);
  if (!counter) throw new Error('useTasbih must be used within TasbihProvider');
  return counter;
}

/** A full round shows as full until the next one begins. */
const withinRound = (count: number) => (count > 0 ? ((count - 1) % USUAL_TARGET) + 1 : 0);

const NOTHING = noCounts();

const toWidgetData = (counts: ZikirCounts): TasbihWidgetData => {
  const ofPhrase = (key: ZikirKey) => ({ current: withinRound(counts[key]), target: USUAL_TARGET });
  return { subhanallah: ofPhrase(ZIKIR_KEYS[0]), elhamdulillah: ofPhrase(ZIKIR_KEYS[1]), allahuekber: ofPhrase(ZIKIR_KEYS[2]) };
};

export function useTasbih(): TasbihContextValue {
  const { store, start: _, ...operations } = useCounter();
  const { today, lastAction, ...state } = useStore(store);
  return {
    ...state,
    ...operations,
    todayStats: today,
    isSessionActive: state.sessionStartTime !== null,
    canUndo: lastAction !== null,
    widgetData: toWidgetData(today.zikirs),
  };
}

/** For those who show the day's counts only: neither time nor target draw them anew, nor taps on a screen above them. */
export function useTasbihWidgetData(): TasbihWidgetData {
  const date = useToday();
  // The counter itself turns to a new day with whatever it does next.
  return toWidgetData(useStoreInView(useCounter().store, ({ today }) => (today.date === date ? today.zikirs : NOTHING)));
}

interface SessionTimerProps {
  startTime: number | null;
  /** When the session's time stops, if nothing is counted before. */
  restsAt?: number;
  baseTime: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onTick?: (seconds: number) => void;
}

/** The time spent, counting on while a session runs. */
export const SessionTimer = memo(function SessionTimer({ startTime, restsAt = Infinity, baseTime, style, textStyle, onTick }: SessionTimerProps) {
  const { t } = useTranslation();
  const seconds = useEverySecond(() => sessionSeconds({ sessionStartTime: startTime, sessionRestsAt: restsAt, baseTimeSeconds: baseTime }));
  useEffect(() => onTick?.(seconds), [onTick, seconds]);
  return (
    <View style={style}>
      <Text style={textStyle}>{t.digits(minutesAndSeconds(seconds))}</Text>
    </View>
  );
});
