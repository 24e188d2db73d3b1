import { DAY_MS } from './wallClock';

/** The UTC date of an instant, as YYYY-MM-DD. */
export const isoDate = (instant: number): string => new Date(instant).toISOString().slice(0, 10);

export const dayBefore = (date: string): string => isoDate(Date.parse(date) - DAY_MS);
