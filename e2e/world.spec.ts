import { expect, knownUser, test } from './support';

/** Seconds until the zone's wall clock next shows the time, found by looking at every minute to come. */
function secondsUntil(time: string, now: number, timeZone: string): number {
  const wall = new Intl.DateTimeFormat('en-GB', { timeZone, hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
  let minute = Math.ceil(now / 60_000);
  while (wall.format(minute * 60_000) !== time) minute++;
  return minute * 60 - now / 1000;
}

for (const { city, now, ...place } of [
  { city: 'İstanbul', now: '2026-12-25T06:00:00Z', latitude: 41.0082, longitude: 28.9784, timezone: 'Europe/Istanbul' },
  { city: 'Jakarta', now: '2026-12-25T06:00:00Z', latitude: -6.2088, longitude: 106.8456, timezone: 'Asia/Jakarta' },
  { city: 'Oslo', now: '2026-06-21T20:30:00Z', latitude: 59.9139, longitude: 10.7522, timezone: 'Europe/Oslo' },
  { city: 'Auckland', now: '2026-12-24T22:00:00Z', latitude: -36.8485, longitude: 174.7633, timezone: 'Pacific/Auckland' },
  // Clocks go back at two o'clock in the first of these two nights, and forward in the second.
  { city: 'New York', now: '2026-11-01T05:30:00Z', latitude: 40.7128, longitude: -74.006, timezone: 'America/New_York' },
  { city: 'New York', now: '2026-03-08T06:30:00Z', latitude: 40.7128, longitude: -74.006, timezone: 'America/New_York' },
]) {
  test.describe(`${city}, ${now}`, () => {
    // The first guess of a zone may be wrong, and the phone's own is another: only the backend's counts.
    test.use({ storageState: knownUser({ ...place, city, country: '', timezone: 'UTC' }), timezoneId: 'Europe/Istanbul' });

    test('the countdown reaches zero when the clocks there show the prayer time', async ({ page, backend }) => {
      await backend.setNow(now);
      await page.clock.install({ time: new Date(now) });
      await page.goto('/');
      const countdown = page.getByRole('slider');
      await expect(countdown).toHaveAttribute('aria-valuetext', /\d\d:\d\d/);
      await page.clock.pauseAt(Date.parse(now) + 60_000);
      // The place's own method may come meanwhile, and other times with it.
      await expect(async () => {
        const [label, digits] = await countdown.evaluate((slider: HTMLElement) => [slider.getAttribute('aria-valuetext')!, slider.innerText]);
        const time = /\d\d:\d\d/.exec(label)![0];
        const [hours = NaN, minutes = NaN, seconds = NaN] = digits.replace(/\s/g, '').match(/\d\d/g)!.map(Number);
        const expected = secondsUntil(time, Date.parse(now) + 60_000, place.timezone);
        expect(Math.abs(hours * 3600 + minutes * 60 + seconds - expected)).toBeLessThanOrEqual(1);
      }).toPass();
    });
  });
}
