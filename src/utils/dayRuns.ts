import { dayBefore, isDateText, isoDate } from './isoDate';
import { isRecord } from './json';
import { DAY_MS } from './wallClock';

/** Days in a row, as YYYY-MM-DD. */
export interface DayRun {
  began: string;
  last: string;
}

/** In place of a run that hasn't begun. */
export const NO_RUN: DayRun = { began: '', last: '' };

export const lengthOf = ({ began, last }: DayRun): number => (began ? (Date.parse(last) - Date.parse(began)) / DAY_MS + 1 : 0);

export const isDayRun = (value: unknown): value is DayRun =>
  isRecord(value) && isDateText(value.began) && isDateText(value.last) && value.began <= value.last;

export const daysIn = (run: DayRun): string[] =>
  Array.from({ length: lengthOf(run) }, (_, index) => isoDate(Date.parse(run.began) + index * DAY_MS));

/** Runs that meet are one. The newest comes first. */
export function joinRuns(runs: readonly DayRun[]): DayRun[] {
  const joined: DayRun[] = [];
  for (const { began, last } of [...runs].sort((a, b) => (a.last < b.last ? 1 : -1))) {
    const later = joined.at(-1);
    if (!later || last < dayBefore(later.began)) joined.push({ began, last });
    else if (began < later.began) later.began = began;
  }
  return joined;
}
