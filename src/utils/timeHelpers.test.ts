/**
 * @jest-environment ./jest.deviceZone.js
 * @device-zone America/New_York
 */
import { getDayInTimezone, isWeekday } from './timeHelpers';

it.each([
  ['2026-03-13T22:00Z', 'Europe/London', 5, true],
  ['2026-03-13T22:00Z', 'Europe/Istanbul', 6, false],
  ['2026-03-15T22:00Z', 'Europe/Istanbul', 1, true],
  ['2026-03-16T02:00Z', undefined, 0, false],
  ['2026-03-16T02:00Z', 'Nowhere/Known', 0, false],
])('%s in %s is day %i of the week', (instant, zone, day, isWorkday) => {
  const date = new Date(instant);
  expect([getDayInTimezone(date, zone), isWeekday(date, zone)]).toEqual([day, isWorkday]);
});
