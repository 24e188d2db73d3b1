import { instantsShowing, midnightOf, parseTimeOfDay, wallClockAt } from './wallClock';

export interface CountdownState {
  /** Whole hours left, not reduced to a day. */
  hours: number;
  minutes: number;
  seconds: number;
  totalSeconds: number;
  totalMinutes: number;
  /** HH:MM:SS */
  formatted: string;
}

export const initialCountdownState: CountdownState = {
  hours: 0,
  minutes: 0,
  seconds: 0,
  totalSeconds: 0,
  totalMinutes: 0,
  formatted: '00:00:00',
};

export function pad(value: number): string {
  return String(value).padStart(2, '0');
}

/** The next instant, strictly after now, at which the zone's wall clock (without a zone, the device's) shows an HH:MM time. */
export function parseTimeToDate(time: string, zone?: string): Date {
  const timeOfDay = parseTimeOfDay(time);
  if (timeOfDay === undefined) return new Date(NaN);
  const now = Date.now();
  const wallNow = wallClockAt(now, zone);
  // The day after tomorrow is reached when tomorrow's clock change skips the time.
  for (const days of [0, 1, 2]) {
    const next = instantsShowing(midnightOf(wallNow, days) + timeOfDay, zone).find((instant) => instant > now);
    if (next !== undefined) return new Date(next);
  }
  return new Date(NaN);
}

export function getTimeRemaining(target: Date): CountdownState {
  return countdownOf(target.getTime() - Date.now());
}

export function formatCountdown(milliseconds: number): string {
  return countdownOf(milliseconds).formatted;
}

function countdownOf(milliseconds: number): CountdownState {
  const totalSeconds = Math.floor(Math.max(0, milliseconds) / 1000);
  const hours = Math.floor(totalSeconds / 3600);
  const minutes = Math.floor((totalSeconds % 3600) / 60);
  const seconds = totalSeconds % 60;
  return {
    hours,
    minutes,
    seconds,
    totalSeconds,
    totalMinutes: Math.floor(totalSeconds / 60),
    formatted: [hours, minutes, seconds].map(pad).join(':'),
  };
}

/** Seconds since midnight on the zone's wall clock; without a zone, on the device's. */
export function getCurrentSecondsInTz(instant: Date, zone?: string): number {
  const shown = wallClockAt(instant.getTime(), zone);
  return Math.floor((shown - midnightOf(shown)) / 1000);
}
