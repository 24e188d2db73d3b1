import { countDays, emptyDay, MOST_DAYS, type TasbihDailyStats, type TasbihData } from '@/services/tasbihRecord';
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

/** Two counts of one day may hold the same taps: the larger one counts. */
const larger = (a: TasbihDailyStats, b: TasbihDailyStats) => countDays(a, b, Math.max);
const grown = (now: TasbihDailyStats, before: TasbihDailyStats) => countDays(now, before, (a, b) => Math.max(0, a - b));

export const tasbih: Joining<TasbihData> = {
  join: (mine, theirs, before) => ({
    ...withDays(mine, joinMarks(daysOf(mine), daysOf(theirs), daysOf(before), larger, grown)),
    soundEnabled: joinMark(mine.soundEnabled, theirs.soundEnabled, before.soundEnabled),
    autoAdvance: joinMark(mine.autoAdvance, theirs.autoAdvance, before.autoAdvance),
  }),
  since: (before, now) => withDays(now, marksSince(daysOf(before), daysOf(now), grown)),
};
