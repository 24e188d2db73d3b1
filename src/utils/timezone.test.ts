/**
 * @jest-environment ./jest.deviceZone.js
 * @device-zone America/New_York
 */
import { setDeviceZone } from '@/platform/doubles/locales';
import { getCurrentSecondsInTz, getTimeRemaining, parseTimeToDate } from './countdown';
import { createSecondsUntil } from './timeLeft';
import {
  getCurrentTimeInTimezone,
  getTimezoneFromCoords,
  getTodayInTimezone,
  parseTimeInTimezone,
} from './timezone';

const HOUR_MS = 3_600_000;
const STEP = HOUR_MS / 4;
const YEAR = 2026;
const TIMES = ['00:00', '00:45', '01:30', '02:00', '02:15', '02:45', '05:45', '12:00', '13:15', '23:45'];

/** Every quarter of an hour of a year as the zone's clock shows it: an answer book made without any arithmetic on offsets. */
function readClockAllYear(zone: string) {
  const clock = new Intl.DateTimeFormat('sv-SE', { timeZone: zone, dateStyle: 'short', timeStyle: 'short' });
  const shown = new Map<string, number[]>();
  for (let instant = Date.UTC(YEAR, 0, 1) - 86_400_000; instant < Date.UTC(YEAR + 1, 0, 3); instant += STEP) {
    const text = clock.format(instant);
    shown.set(text, [...(shown.get(text) ?? []), instant]);
  }
  return shown;
}

const dates = Array.from({ length: 365 }, (_, day) => new Date(Date.UTC(YEAR, 0, 1 + day)).toISOString().slice(0, 10));

afterEach(() => {
  jest.useRealTimers();
  setDeviceZone();
});

it('runs on a device in New York', () => {
  expect(new Date(Date.UTC(YEAR, 6, 1)).getTimezoneOffset()).toBe(240);
});

// The number of clock changes tells that the table really holds the nights that matter.
describe.each([
  ['Europe/Istanbul', 0],
  ['Pacific/Auckland', 1],
  ['Pacific/Apia', 0],
  ['Pacific/Kiritimati', 0],
  ['America/New_York', 1],
  ['Europe/London', 1],
  ['Asia/Tehran', 0],
  ['Asia/Kathmandu', 0],
  ['Australia/Lord_Howe', 1],
  ['Africa/Casablanca', 1],
  [undefined, 1],
])('%s over a whole year', (zone, springs) => {
  const shown = readClockAllYear(zone ?? 'America/New_York');
  const changes = dates.filter((date) => shown.get(`${date} 12:00`)![0]! - shown.get(`${date} 00:00`)![0]! !== 12 * HOUR_MS);
  // All dates about the clock changes, and every tenth of the others.
  const isWorthIt = (date: string, index: number) => index % 10 === 0 || dates.slice(Math.max(0, index - 1), index + 2).some((near) => changes.includes(near));

  it('turns wall-clock times of each date into their instants', () => {
    const wrong: string[] = [];
    const skippedOn = new Set<string>();
    for (const date of dates.filter(isWorthIt)) {
      const [dawn, noon, night] = ['04:00', '12:00', '23:45'].map((time) => new Date(shown.get(`${date} ${time}`)![0]!));
      for (const time of TIMES) {
        const expected = shown.get(`${date} ${time}`)?.[0];
        const results = [dawn!, noon!, night!].map((day) => parseTimeInTimezone(time, day, zone).getTime());
        if (expected === undefined) {
          // Skipped when clocks went forward: later on the same night, never another day.
          skippedOn.add(date);
          const late = results[0]! - (shown.get(`${date} 00:00`)?.[0] ?? NaN);
          if (late < 0 || late > 3 * HOUR_MS) wrong.push(`${date} ${time} (skipped)`);
        }
        if (results.some((result) => result !== (expected ?? results[0]))) wrong.push(`${date} ${time}`);
      }
    }
    expect(wrong).toEqual([]);
    expect(skippedOn.size).toBe(springs);
  });

  it('counts down to the next instant at which the clock shows a time', () => {
    jest.useFakeTimers();
    const wrong: string[] = [];
    const instants = [...shown.entries()].flatMap(([text, all]) => all.map((instant) => ({ text, instant })));
    instants.sort((a, b) => a.instant - b.instant);
    const next = new Map<string, number>();
    // From the end of the year backwards, the last instant seen of each time of day is the next one to come.
    for (const { text, instant } of instants.reverse()) {
      const time = text.slice(11);
      const sample = instant % (31 * HOUR_MS) === 0 || changes.includes(text.slice(0, 10));
      if (sample && instant < Date.UTC(YEAR + 1, 0, 1)) {
        jest.setSystemTime(instant);
        for (const wanted of TIMES) {
          if (parseTimeToDate(wanted, zone).getTime() !== next.get(wanted)) wrong.push(`${text} to ${wanted}`);
        }
      }
      next.set(time, instant);
    }
    expect(wrong).toEqual([]);
  });
});

it('reads the clock and the date of a zone, and the device clock for a zone that it does not know', () => {
  jest.useFakeTimers({ now: Date.UTC(2026, 11, 25, 11, 5, 9) });
  const read = (zone?: string) => [getTodayInTimezone(zone), getCurrentTimeInTimezone(zone), getCurrentSecondsInTz(new Date(), zone)];
  expect(read('Pacific/Kiritimati')).toEqual(['2026-12-26', '01:05', 3909]);
  expect(read('Pacific/Pago_Pago')).toEqual(['2026-12-25', '00:05', 309]);
  expect(read()).toEqual(['2026-12-25', '06:05', 21_909]);
  expect(read('Atlantis/Capital')).toEqual(read());
  expect(parseTimeToDate('06:06', 'Atlantis/Capital').toISOString()).toBe('2026-12-25T11:06:00.000Z');
  expect(getTimeRemaining(parseTimeToDate('06:05'))).toMatchObject({ formatted: '23:59:51', totalMinutes: 1439 });
});

it('goes by the zone that the device has come to, whatever the engine still counts in', () => {
  jest.useFakeTimers({ now: Date.UTC(2026, 11, 25, 18, 5, 9) });
  const secondsUntil = createSecondsUntil();
  expect([getTodayInTimezone(), secondsUntil('13:06', undefined)]).toEqual(['2026-12-25', 51]);
  setDeviceZone('Asia/Jakarta');
  jest.advanceTimersByTime(10_000);
  expect(new Date().getHours()).toBe(13);
  expect([getTodayInTimezone(), getCurrentTimeInTimezone()]).toEqual(['2026-12-26', '01:05']);
  expect(secondsUntil('01:06', undefined)).toBe(41);
  expect(parseTimeInTimezone('04:30', new Date()).toISOString()).toBe('2026-12-25T21:30:00.000Z');
});

it('asks the zone data now and then, not each second', () => {
  jest.useFakeTimers({ now: Date.UTC(2026, 5, 1, 11, 59) });
  const ask = jest.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts');
  for (let second = 0; second < 120; second++) {
    for (const zone of ['Europe/Oslo', 'Asia/Dhaka', undefined]) getCurrentTimeInTimezone(zone);
    jest.advanceTimersByTime(1000);
  }
  expect(ask.mock.calls.length).toBeLessThanOrEqual(6);
});

it.each(['24:00', '12:60', 'soon', ''])('makes no time of day of "%s"', (time) => {
  const day = new Date(2026, 5, 1, 15);
  expect(parseTimeInTimezone(time, day, 'Pacific/Auckland')).toEqual(new Date(2026, 5, 1));
  expect(parseTimeToDate(time).getTime()).toBeNaN();
});

it('shows the time left without end or below zero', () => {
  jest.useFakeTimers({ now: 0 });
  expect(getTimeRemaining(new Date(30 * 3_600_000))).toEqual({
    hours: 30, minutes: 0, seconds: 0, totalSeconds: 108_000, totalMinutes: 1800, formatted: '30:00:00',
  });
  expect(getTimeRemaining(new Date(-5)).formatted).toBe('00:00:00');
});

it.each([
  [41.0082, 28.9784, 'Europe/Istanbul'],
  [38, 27, 'Europe/Istanbul'],
  [41, 20.5, 'Europe/Bucharest'],
  [21.42, 39.83, 'Asia/Riyadh'],
  [40.71, -74, 'America/New_York'],
  [61, -150, 'America/Anchorage'],
  [19.43, -99.13, 'America/Mexico_City'],
  [0, 0, 'Europe/Istanbul'],
  [NaN, 29, 'Europe/Istanbul'],
  [0, -30, 'UTC'],
])('guesses the zone at %d, %d', (latitude, longitude, zone) => {
  expect(getTimezoneFromCoords(latitude, longitude)).toBe(zone);
});
