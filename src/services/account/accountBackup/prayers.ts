import {
  emptyPrayerTracking,
  isTrackedPrayer,
  type PrayerTrackingState,
  TRACKED_PRAYERS,
  trackingOf,
} from '@/services/prayerTrackingRecord';
import { type DayRun, daysIn } from '@/utils/dayRuns';
import { type Joining, joinMarks, type Marks, marksSince } from './joining';

/** Each prayer by itself, "2026-02-03 ogle", and each completed day, "2026-02-03". */
function marksOf({ weeklyRecords, completed = [] }: PrayerTrackingState): Marks<true> {
  const prayed = weeklyRecords.flatMap(({ date, prayers }) => TRACKED_PRAYERS.filter((key) => prayers[key]).map((key) => `${date} ${key}`));
  return Object.fromEntries([...prayed, ...completed.flatMap(daysIn)].map((mark) => [mark, true]));
}

function trackingFrom(marks: Marks<true>): PrayerTrackingState {
  const days = new Map<string, PrayerTrackingState['today']>();
  const completed: DayRun[] = [];
  for (const [date = '', key] of Object.keys(marks).map((mark) => mark.split(' '))) {
    if (isTrackedPrayer(key)) days.set(date, { ...(days.get(date) ?? emptyPrayerTracking().today), [key]: true });
    else completed.push({ began: date, last: date });
  }
  return trackingOf(days, completed);
}

export const prayers: Joining<PrayerTrackingState> = {
  join: (mine, theirs, before) => trackingFrom(joinMarks(marksOf(mine), marksOf(theirs), marksOf(before))),
  since: (before, now) => trackingFrom(marksSince(marksOf(before), marksOf(now))),
};
