import { storedRecordAt } from '@/storage/storedRecord';
import { useProgressStore } from '@/stores/progressStore';
import { isoDate } from '@/utils/isoDate';
import { isRecord } from '@/utils/json';
import { DAY_MS } from '@/utils/wallClock';

// The account holds the records as another phone had stored them. Only their stored form is known here, but for the
// reader's progress, whose store joins it.

type Json = Record<string, unknown>;

interface Dated extends Json {
  date: string;
}

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const isDated = (value: unknown): value is Dated => isRecord(value) && typeof value.date === 'string';

/** This phone's days with those that it lacks, newest first. */
function joinDays(mine: unknown, theirs: unknown): Dated[] {
  const days = new Map([...listOf(theirs), ...listOf(mine)].filter(isDated).map((day) => [day.date, day]));
  return [...days.values()].sort((a, b) => (a.date < b.date ? 1 : -1));
}

interface Run {
  /** Days since 1970. */
  first: number;
  last: number;
}

function runOf({ streak, lastCompletedDate }: Json): Run | undefined {
  const last = Date.parse(String(lastCompletedDate)) / DAY_MS;
  return typeof streak === 'number' && streak > 0 && last > 0 ? { first: last - streak + 1, last } : undefined;
}

/** Two runs of days that meet are one. */
function joinRuns(a: Run | undefined, b: Run | undefined): Run | undefined {
  if (!a || !b) return a ?? b;
  const [earlier, later] = a.last < b.last ? [a, b] : [b, a];
  return later.first <= earlier.last + 1 ? { first: Math.min(a.first, b.first), last: later.last } : later;
}

function joinPrayers(mine: Json, theirs: Json): Json {
  const run = joinRuns(runOf(mine), runOf(theirs));
  return {
    ...theirs,
    ...mine,
    weeklyRecords: joinDays(mine.weeklyRecords, theirs.weeklyRecords).slice(0, 14),
    ...(run && {
      streak: run.last - run.first + 1,
      lastCompletedDate: isoDate(run.last * DAY_MS),
    }),
  };
}

function joinTasbih(mine: Json, theirs: Json): Json {
  const daysOf = ({ today, history }: Json) =>
    [today, ...listOf(history)].filter((day) => isRecord(day) && Number(day.totalCount) > 0);
  const today = [mine.today, theirs.today].find(isDated);
  const days = joinDays(daysOf(mine), daysOf(theirs));
  return {
    ...theirs,
    ...mine,
    today: days.find(({ date }) => date === today?.date) ?? today,
    history: days.filter(({ date }) => date !== today?.date).slice(0, 365),
  };
}

/** A record that nobody has marked anything in: fasts until today, and today in the middle. */
const isUntouched = (days: unknown) =>
  listOf(days).every((day, index) => {
    const expected = index < 14 ? 'completed' : index === 14 ? 'today' : 'upcoming';
    return isRecord(day) && day.status === expected;
  });

const joinFasts = (mine: Json, theirs: Json): Json => (isUntouched(mine.days) ? { ...theirs, ...mine, days: theirs.days } : mine);

const inObjects = (join: (mine: Json, theirs: Json) => Json) => (mine: unknown, theirs: unknown) =>
  isRecord(theirs) ? join(isRecord(mine) ? mine : {}, theirs) : mine;

const BACKUPS: Record<string, { key: string; join: (mine: unknown, theirs: unknown) => unknown }> = {
  prayerTracking: { key: '@prayer_tracking_v2', join: inObjects(joinPrayers) },
  tasbihData: { key: '@tasbih_data_v2', join: inObjects(joinTasbih) },
  fastingState: { key: '@kestrun_orucum_state', join: inObjects(joinFasts) },
  mosqueFavorites: {
    key: '@mosque_favorites',
    join: (mine, theirs) => [...new Set([...listOf(mine), ...listOf(theirs)])],
  },
};

/** Adds the days and favourites that this phone lacks; what it has stays. Tells whether there was anything to add. */
export async function restoreBackup(records: Record<string, unknown>): Promise<boolean> {
  const found = Object.entries(BACKUPS).filter(([name]) => listOf(records[name]).length > 0);
  await Promise.all(found.map(([name, { key, join }]) => storedRecordAt(key).rewrite((mine) => listOf(records[name]).reduce(join, mine))));
  const readings = listOf(records.readingProgress);
  for (const reading of readings) await useProgressStore.getState().joinBackup(reading);
  return found.length + readings.length > 0;
}
