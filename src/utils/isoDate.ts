import { DAY_MS } from './wallClock';

/** The UTC date of an instant, as YYYY-MM-DD. */
export const isoDate = (instant: number): string => new Date(instant).toISOString().slice(0, 10);

/** Whether it is a day of the calendar as the app writes it: YYYY-MM-DD. */
export const isDateText = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value) && !Number.isNaN(Date.parse(value));

export const dayBefore = (date: string): string => isoDate(Date.parse(date) - DAY_MS);
