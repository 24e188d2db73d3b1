import { storage } from '@/platform/storage';
import { NO_PLACE, placeRecord } from '@/services/placeRecord';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { wallClockAt } from '@/utils/wallClock';
import { recallPlaceClock, renewPlaceClock } from './placeClock';

const HOUR_MS = 3_600_000;

async function nextStart() {
  storage.forgetReadAhead();
  await renewPlaceClock();
  await storage.readAhead([FIRST_RECORDS.clock]);
  recallPlaceClock();
}

it.each([
  ['a zone that keeps its offset', '2026-03-02T12:00:00Z', -5, true],
  ['clocks that go forward within days', '2026-03-05T12:00:00Z', -5, false],
  ['clocks that have just gone forward', '2026-03-09T12:00:00Z', -4, false],
])('tells the time at the place after a restart: %s', async (_, now, offset, isRemembered) => {
  jest.useFakeTimers({ now: new Date(now) });
  const location = { latitude: 40.7, longitude: -74, city: 'New York', country: 'USA', timezone: 'America/New_York' };
  await placeRecord.update(() => ({ ...NO_PLACE, location, source: 'manual' }));
  await nextStart();
  expect(wallClockAt(Date.now(), 'America/New_York')).toBe(Date.now() + offset * HOUR_MS);
  expect(storage.peek(FIRST_RECORDS.clock)?.includes('New_York')).toBe(isRemembered);

  // Opened again weeks later, when clocks may have changed.
  jest.setSystemTime(new Date('2026-07-01T12:00:00Z'));
  recallPlaceClock();
  expect(wallClockAt(Date.now(), 'America/New_York')).toBe(Date.now() - 4 * HOUR_MS);
});
