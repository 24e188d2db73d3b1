import { remembered } from '../remembered.ts';

// A date is text like "2026-02-03"; a day number counts the days since 1 January 1970.

const DAY_MS = 24 * 60 * 60 * 1000;

export const FIRST_YEAR = 1900;
export const LAST_YEAR = 2100;

export const dayNumber = (date: string) => Date.parse(`${date}T00:00:00Z`) / DAY_MS;

export const dateOfDay = (day: number) => new Date(day * DAY_MS).toISOString().slice(0, 10);

export function isDate(text: string): boolean {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text)) return false;
  const day = dayNumber(text);
  // The parser takes 31 February for 3 March.
  if (Number.isNaN(day) || dateOfDay(day) !== text) return false;
  const year = Number(text.slice(0, 4));
  return year >= FIRST_YEAR && year <= LAST_YEAR;
}

export const monthBeginning = (year: number, month: number) =>
  `${year}-${String(month).padStart(2, '0')}-01`;

export const daysInMonth = (year: number, month: number) =>
  new Date(Date.UTC(year, month, 0)).getUTCDate();

/** 0 is Sunday. */
export const weekday = (day: number) => (((day + 4) % 7) + 7) % 7;

// Sweden writes its dates as we do.
const formatIn = remembered((zone: string) => new Intl.DateTimeFormat('sv-SE', { timeZone: zone }));

/** The date on a calendar hanging in the given time zone. */
export const dateInZone = (zone: string, moment: number) => formatIn(zone).format(moment);
