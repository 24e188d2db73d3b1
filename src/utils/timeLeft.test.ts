import { createSecondsUntil, periodSeconds } from './timeLeft';

test.each([
  ['15:52', '18:12', 8400],
  ['19:38', '05:42', 36_240],
])('from %s to %s it is %i seconds', (from, to, seconds) => {
  expect(periodSeconds(from, to)).toBe(seconds);
});

describe('the time left', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('goes with the clock, whatever the fraction of the second', () => {
    const until = createSecondsUntil();
    const at = (now: string) => {
      jest.setSystemTime(new Date(now));
      return until('18:12', 'Europe/Istanbul');
    };
    expect(at('2026-03-10T16:00:00.004+03:00')).toBe(7920);
    expect(at('2026-03-10T18:11:59.990+03:00')).toBe(1);
    expect(at('2026-03-10T18:12:00.010+03:00')).toBe(0);
    expect(at('2026-03-10T18:12:01.002+03:00')).toBe(86_399);
    // The phone's clock was wrong and is set right.
    expect(at('2026-03-10T16:00:00.004+03:00')).toBe(7920);
  });

  test('counts the hour that a change of the clocks takes away', () => {
    jest.setSystemTime(new Date('2026-03-29T01:00:00+01:00'));
    expect(createSecondsUntil()('05:00', 'Europe/Berlin')).toBe(3 * 3600);
  });
});
