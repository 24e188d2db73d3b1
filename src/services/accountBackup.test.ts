import { storage } from '@/platform/storage';
import { useProgressStore } from '@/stores/progressStore';
import { restoreBackup } from './accountBackup';
import { prayerTrackingRecord, type TrackedPrayers } from './prayerTrackingRecord';

afterEach(async () => storage.removeMany(await storage.getAllKeys()));

const stored = async (key: string) => JSON.parse((await storage.getItem(key)) ?? 'null');

/** Restores one record onto a phone that holds `mine`. */
async function restored(name: string, key: string, mine: unknown, theirs: unknown) {
  if (mine) await storage.setItem(key, JSON.stringify(mine));
  await restoreBackup({ [name]: [theirs] });
  return stored(key);
}

describe('prayers', () => {
  const all: TrackedPrayers = { imsak: true, ogle: true, ikindi: true, aksam: true, yatsi: true };
  const day = (date: string, prayers = all) => ({ date, prayers, allCompleted: prayers === all });
  const tracking = (streak: number, dates: string[]) => ({
    today: all,
    streak,
    lastCompletedDate: dates[0] ?? null,
    weeklyRecords: dates.map((date) => day(date)),
  });

  it('come back with the days that the phone lacks, and whoever follows the record hears of it', async () => {
    const heard = jest.fn();
    const stop = prayerTrackingRecord.subscribe(heard);
    const none = { ...all, ogle: false };
    const mine = { ...tracking(0, []), weeklyRecords: [day('2026-02-03', none)] };
    const { weeklyRecords } = await restored('prayerTracking', '@prayer_tracking_v2', mine, tracking(2, ['2026-02-03', '2026-02-02']));
    expect(weeklyRecords).toEqual([day('2026-02-03', none), day('2026-02-02')]);
    expect(heard).toHaveBeenCalledWith(expect.objectContaining({ weeklyRecords }));
    stop();
  });

  it.each<[string, [number, string], [number, string], [number, string]]>([
    ['goes on over the change of phones', [1, '2026-02-03'], [40, '2026-02-02'], [41, '2026-02-03']],
    ['counts shared days once', [3, '2026-02-03'], [40, '2026-02-02'], [41, '2026-02-03']],
    ['broken in between is the later one', [1, '2026-02-05'], [40, '2026-02-02'], [1, '2026-02-05']],
    ['of the old phone counts where the new one has none', [0, ''], [40, '2026-02-02'], [40, '2026-02-02']],
  ])('a streak %s', async (_, mine, theirs, expected) => {
    const run = ([streak, date]: [number, string]) => tracking(streak, date ? [date] : []);
    const { streak, lastCompletedDate } = await restored('prayerTracking', '@prayer_tracking_v2', run(mine), run(theirs));
    expect([streak, lastCompletedDate]).toEqual(expected);
  });
});

it('tasbih days come back, and the counts and switches of this phone stay', async () => {
  const day = (date: string, totalCount: number) => ({ date, totalCount });
  const theirs = { today: day('2026-02-02', 99), history: [day('2026-02-01', 33)], soundEnabled: true };
  expect(await restored('tasbihData', '@tasbih_data_v2', null, theirs)).toEqual(theirs);
  const mine = { today: day('2026-02-03', 0), history: [day('2026-02-01', 7)], soundEnabled: false };
  expect(await restored('tasbihData', '@tasbih_data_v2', mine, theirs)).toEqual({
    ...mine,
    history: [day('2026-02-02', 99), day('2026-02-01', 7)],
  });
});

it('what was deleted on the old phone comes back beside what it has done since', async () => {
  const day = (date: string) => ({ date, totalCount: 33 });
  await restoreBackup({ tasbihData: [{ today: day('2026-02-03'), history: [] }, { today: day('2026-02-02'), history: [day('2026-02-01')] }] });
  expect(await stored('@tasbih_data_v2')).toMatchObject({ today: day('2026-02-03'), history: [day('2026-02-02'), day('2026-02-01')] });
});

it('what was read on the old phone comes back, once, beside what was read here', async () => {
  jest.useFakeTimers({ now: Date.parse('2026-02-03T10:00Z') });
  const log = (date: string, versesRead: number) => ({ date, versesRead });
  const marks = { highestAyet: 7, confirmedAyet: 7, totalAyets: 7, lastReadAt: 1, ranges: [[1, 7]] };
  const theirs = {
    highWater: { surah: { 1: marks }, juz: {}, page: {} },
    dailyLogs: [log('2026-02-01', 9), log('2026-02-02', 9)],
    bestStreak: 400,
    cursor: { globalVerse: 7, surahId: 1, verseNumber: 7 },
  };
  const { updateHighWater, updateTodayLog } = useProgressStore.getState();
  updateHighWater(2, 5, 0, 'surah', 1);
  updateTodayLog({ versesRead: 5 });
  for (let times = 0; times < 2; times++) await restoreBackup({ readingProgress: [{ state: theirs, version: 0 }] });
  jest.useRealTimers();
  const { state } = await stored('progress-store');
  expect(Object.keys(state.highWater.surah)).toEqual(['1', '2']);
  expect(state).toMatchObject({ currentStreak: 3, bestStreak: 400, cursor: { globalVerse: 7 } });
  expect(state.dailyLogs).toMatchObject([...theirs.dailyLogs, log('2026-02-03', 5)]);
});

it('favourite mosques are joined, and what makes no sense changes nothing', async () => {
  expect(await restored('mosqueFavorites', '@mosque_favorites', ['a', 'b'], ['b', 'c'])).toEqual(['a', 'b', 'c']);
  expect(await restored('prayerTracking', '@prayer_tracking_v2', null, 'no record')).toBeNull();
  expect(await restoreBackup({ tasbihData: null })).toBe(false);
});
