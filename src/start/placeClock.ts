import { storage } from '@/platform/storage';
import { placeRecord } from '@/services/placeRecord';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { parseJson } from '@/utils/json';
import { deviceZone, isPeriod, type SteadyClock, steadyClockOf, trustClocks } from '@/utils/wallClock';

const isClock = (value: unknown): value is SteadyClock => isPeriod(value) && 'zone' in value && typeof value.zone === 'string';

/** Until the zone data is read, clocks go by what the last start left of two zones: the user's place's and the phone's own. */
export function recallPlaceClock(): void {
  const stored = parseJson(storage.peek(FIRST_RECORDS.clock) ?? '');
  if (Array.isArray(stored)) trustClocks(stored.filter(isClock));
}

/** Goes over to the phone's own zone data, and leaves the next start what it says. */
export async function renewPlaceClock(): Promise<void> {
  trustClocks([]);
  try {
    const { location } = await placeRecord.read();
    const zones = new Set([location?.timezone ?? deviceZone(), deviceZone()]);
    const clocks = [...zones].map(steadyClockOf).filter((clock) => clock !== undefined);
    await storage.setItem(FIRST_RECORDS.clock, JSON.stringify(clocks));
  } catch {
    // The next start takes a moment longer.
  }
}
