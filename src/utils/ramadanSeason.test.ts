import { isRamadanSeason } from './ramadanSeason';

it.each([
  ['2026-02-01T12:00:00Z', false],
  ['2026-02-03T12:00:00Z', true],
  ['2026-03-01T12:00:00Z', true],
  ['2026-03-18T12:00:00Z', true],
  ['2026-03-20T12:00:00Z', false],
  // The second Ramadan of 2030, and one that no table knows.
  ['2030-12-30T12:00:00Z', true],
  ['2030-07-01T12:00:00Z', false],
  ['2033-12-01T12:00:00Z', true],
  ['2034-02-01T12:00:00Z', false],
])('knows at %s that the season is on: %s', (moment, isOn) => {
  expect(isRamadanSeason(new Date(moment))).toBe(isOn);
});
