import { instantOf, midnightOf, wallClockAt } from '@/utils/wallClock';

/** The wall clock of one place, for many readings at once. */
export interface ZoneClock {
  wallClockAt(instant: number): number;
  instantOf(wallClock: number): number;
}

/** Asking for a zone's time is slow on phones: around days without a clock change one answer serves them all. */
export function createZoneClock(zone?: string): ZoneClock {
  const offsets = new Map<number, number>();
  const offsetAt = (instant: number) => {
    let offset = offsets.get(instant);
    if (offset === undefined) {
      offset = wallClockAt(instant, zone) - instant;
      offsets.set(instant, offset);
    }
    return offset;
  };
  return {
    wallClockAt: (instant) => wallClockAt(instant, zone),
    instantOf(wallClock) {
      // No zone is more than a day from UTC, so these two enclose every instant that can show the date.
      const before = offsetAt(midnightOf(wallClock, -1));
      return before === offsetAt(midnightOf(wallClock, 2)) ? wallClock - before : instantOf(wallClock, zone);
    },
  };
}
