import { storage } from '@/platform/storage';
import { placeRecord } from '@/services/placeRecord';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { isRecord, parseJson } from '@/utils/json';
import { steadyClockOf, trustClock } from '@/utils/wallClock';

/** Tells the time at the user's place as the last start left it. */
export function recallPlaceClock(): void {
  const stored = parseJson(storage.peek(FIRST_RECORDS.clock) ?? '');
  if (!isRecord(stored)) return;
  const { zone, offset, from, until } = stored;
  if (typeof zone !== 'string' || typeof offset !== 'number' || typeof from !== 'number' || typeof until !== 'number') return;
  trustClock({ zone, offset, from, until });
}

/** Goes over to the phone's own zone data, and leaves the next start what it says. */
export async function renewPlaceClock(): Promise<void> {
  trustClock(undefined);
  try {
    const { location } = await placeRecord.read();
    const clock = location && steadyClockOf(location.timezone);
    await storage.setItem(FIRST_RECORDS.clock, JSON.stringify(clock ?? null));
  } catch {
    // The next start takes a moment longer.
  }
}
