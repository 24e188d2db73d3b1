/** Monday is 0. */
export const getWeekdayIndex = (date: string): number => (new Date(`${date}T00:00:00Z`).getUTCDay() + 6) % 7;

export type StreakGridCell = { date: string } | 'blank' | 'future';

const DAYS_IN_WEEK = 7;

/** The days in weeks from Monday on: blanks before the first one, days to come after the last. */
export function streakWeeksOf(days: readonly string[]): StreakGridCell[][] {
  const cells: StreakGridCell[] = [
    ...Array<'blank'>(getWeekdayIndex(days[0]!)).fill('blank'),
    ...days.map((date) => ({ date })),
  ];
  while (cells.length % DAYS_IN_WEEK > 0) cells.push('future');
  return Array.from({ length: cells.length / DAYS_IN_WEEK }, (_, week) =>
    cells.slice(week * DAYS_IN_WEEK, (week + 1) * DAYS_IN_WEEK),
  );
}
