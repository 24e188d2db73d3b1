import { emptyDay, MOST_DAYS, noCounts, sum, type TasbihDailyStats, type TasbihData, ZIKIR_KEYS } from '@/services/tasbihRecord';
import { type Joining, joinMark, joinMarks, type Marks, marksSince, newestFirst } from './joining';

const daysOf = ({ today, history }: TasbihData): Marks<TasbihDailyStats> =>
  Object.fromEntries([...history, today].filter(({ totalCount }) => totalCount > 0).map((day) => [day.date, day]));

function withDays(data: TasbihData, days: Marks<TasbihDailyStats>): TasbihData {
  const { [data.today.date]: today, ...earlier } = days;
  const { date, timeSpentSeconds } = data.today;
  return {
    ...data,
    today: today ?? { ...emptyDay(date), timeSpentSeconds },
    history: newestFirst(Object.values(earlier)).slice(0, MOST_DAYS),
  };
}

const countBoth = (count: (a: number, b: number) => number) => (a: TasbihDailyStats, b: TasbihDailyStats): TasbihDailyStats => {
  const zikirs = noCounts();
  for (const key of ZIKIR_KEYS) zikirs[key] = count(a.zikirs[key], b.zikirs[key]);
  return {
    date: a.date,
    totalCount: sum(zikirs),
    rounds: count(a.rounds, b.rounds),
    timeSpentSeconds: count(a.timeSpentSeconds, b.timeSpentSeconds),
    zikirs,
  };
};

/** Two counts of one day may hold the same taps: the larger one counts. */
const larger = countBoth(Math.max);
const grown = countBoth((now, before) => Math.max(0, now - before));

export const tasbih: Joining<TasbihData> = {
  join: (mine, theirs, before) => ({
    ...withDays(mine, joinMarks(daysOf(mine), daysOf(theirs), daysOf(before), larger)),
    soundEnabled: joinMark(mine.soundEnabled, theirs.soundEnabled, before.soundEnabled),
    autoAdvance: joinMark(mine.autoAdvance, theirs.autoAdvance, before.autoAdvance),
  }),
  since: (before, now) => withDays(now, marksSince(daysOf(before), daysOf(now), grown)),
};
