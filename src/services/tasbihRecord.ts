import { createStoredRecord } from '@/storage/storedRecord';
import { isDateText } from '@/utils/isoDate';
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

export const MOST_DAYS = 365;

export const noCounts = (): ZikirCounts => ({ subhanallah: 0, elhamdulillah: 0, allahuekber: 0 });
export const sum = (counts: ZikirCounts) => ZIKIR_KEYS.reduce((total, key) => total + counts[key], 0);
export const emptyDay = (date = getTodayInTimezone()): TasbihDailyStats => ({
  date,
  totalCount: 0,
  rounds: 0,
  timeSpentSeconds: 0,
  zikirs: noCounts(),
});

/** Works out a day's counts from two versions of it. */
export function countDays(
  a: TasbihDailyStats,
  b: TasbihDailyStats,
  count: (a: number, b: number) => number,
): TasbihDailyStats {
  const zikirs = noCounts();
  for (const key of ZIKIR_KEYS) zikirs[key] = count(a.zikirs[key], b.zikirs[key]);
  return {
    date: a.date,
    totalCount: sum(zikirs),
    rounds: count(a.rounds, b.rounds),
    timeSpentSeconds: count(a.timeSpentSeconds, b.timeSpentSeconds),
    zikirs,
  };
}

const wholeNumber = (value: unknown) => (Number.isInteger(value) && (value as number) > 0 ? (value as number) : 0);

function parseDay(value: unknown): TasbihDailyStats[] {
  if (!isRecord(value) || !isDateText(value.date)) return [];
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
