// Wall-clock times are kept as numbers: the milliseconds at which UTC would show the same date and time.

export const MINUTE_MS = 60_000;
export const HOUR_MS = 3_600_000;
export const DAY_MS = 86_400_000;

// Names that phones with older zone data know under the former spelling only.
const FORMER_NAMES: Record<string, string> = {
  'America/Nuuk': 'America/Godthab',
  'Europe/Kyiv': 'Europe/Kiev',
  'Pacific/Kanton': 'Pacific/Enderbury',
};

// Making a formatter costs far more than using one, and clocks are read every second.
const formatters = new Map<string, Intl.DateTimeFormat | null>();

function createFormatter(zone: string): Intl.DateTimeFormat | null {
  try {
    return new Intl.DateTimeFormat('en-US', {
      timeZone: zone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    });
  } catch {
    const former = FORMER_NAMES[zone];
    return former ? createFormatter(former) : null;
  }
}

function formatterFor(zone: string): Intl.DateTimeFormat | null {
  let formatter = formatters.get(zone);
  if (formatter === undefined) {
    formatter = createFormatter(zone);
    formatters.set(zone, formatter);
  }
  return formatter;
}

/** An offset that a zone keeps for some days. */
export interface SteadyClock {
  zone: string;
  offset: number;
  from: number;
  until: number;
}

let trusted: SteadyClock | undefined;

/** Spares a start its first formatter, which takes longer than all else that it works out. Only until the zone data is at hand. */
export function trustClock(clock: SteadyClock | undefined): void {
  trusted = clock;
}

/** The zone's clock from two days ago until in five; undefined if it changes within them. */
export function steadyClockOf(zone: string): SteadyClock | undefined {
  const now = Date.now();
  const days = [-2, -1, 0, 1, 2, 3, 4, 5].map((day) => now + day * DAY_MS);
  const offset = offsetAt(now, zone);
  return days.every((day) => offsetAt(day, zone) === offset) ? { zone, offset, from: days[0]!, until: days.at(-1)! } : undefined;
}

export function isKnownTimezone(zone: unknown): zone is string {
  return typeof zone === 'string' && zone !== '' && (zone === trusted?.zone || formatterFor(zone) !== null);
}

/** What the zone's wall clock shows at an instant. Without a zone, or with one that the device doesn't know, its own clock. */
export function wallClockAt(instant: number, zone?: string): number {
  if (trusted && zone === trusted.zone && instant >= trusted.from && instant < trusted.until) return instant + trusted.offset;
  const formatter = zone ? formatterFor(zone) : null;
  const date = new Date(instant);
  if (!formatter || Number.isNaN(instant)) {
    return Date.UTC(
      date.getFullYear(), date.getMonth(), date.getDate(),
      date.getHours(), date.getMinutes(), date.getSeconds(), date.getMilliseconds(),
    );
  }
  const shown: Partial<Record<Intl.DateTimeFormatPartTypes, number>> = {};
  for (const { type, value } of formatter.formatToParts(date)) shown[type] = Number(value);
  const { year = NaN, month = NaN, day = NaN, hour = NaN, minute = NaN, second = NaN } = shown;
  // Some platforms write midnight as 24.
  return Date.UTC(year, month - 1, day, hour % 24, minute, second, date.getUTCMilliseconds());
}

/**
 * The instants at which the zone's wall clock shows a date and time, earliest first:
 * two in the hour that is repeated when clocks go back, none in the hour that is skipped when they go forward.
 */
export function instantsShowing(wallClock: number, zone?: string): number[] {
  // A day either side is surely before and after a clock change of that date, whatever the zone's offset.
  const before = wallClock - offsetAt(wallClock - DAY_MS, zone);
  const after = wallClock - offsetAt(wallClock + DAY_MS, zone);
  if (before === after) return [before];
  return [before, after].filter((instant) => wallClockAt(instant, zone) === wallClock);
}

/** The first instant that shows the date and time; for one that is skipped, as if the clocks hadn't yet changed. */
export function instantOf(wallClock: number, zone?: string): number {
  return instantsShowing(wallClock, zone)[0] ?? wallClock - offsetAt(wallClock - DAY_MS, zone);
}

function offsetAt(instant: number, zone?: string): number {
  return wallClockAt(instant, zone) - instant;
}

/** The wall-clock midnight with which a wall-clock day begins, `days` days on. */
export function midnightOf(wallClock: number, days = 0): number {
  return (Math.floor(wallClock / DAY_MS) + days) * DAY_MS;
}

/** Milliseconds after midnight of an HH:MM text; undefined if it is none. */
export function parseTimeOfDay(text: string): number | undefined {
  const [, hours, minutes] = /^(\d{1,2}):(\d{1,2})$/.exec(text) ?? [];
  if (Number(hours) < 24 && Number(minutes) < 60) return (Number(hours) * 60 + Number(minutes)) * 60_000;
  return undefined;
}
