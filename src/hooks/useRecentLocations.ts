import { useEffect, useEffectEvent, useState } from 'react';
import type { SelectedPlace } from '@/services/placeKeeper';
import { parsePlace } from '@/services/placeSearch';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { useNewest } from '@/utils/newest';

export interface RecentLocation extends Omit<SelectedPlace, 'countryCode'> {
  /** ISO date and time. */
  selectedAt: string;
}

const MOST = 10;

const recents = createStoredRecord<RecentLocation[]>({
  key: '@recent_locations_v1',
  parse: (stored) => (Array.isArray(stored) ? stored.flatMap(parseRecent).slice(0, MOST) : undefined),
  empty: () => [],
});

function parseRecent(stored: unknown): RecentLocation[] {
  const place = parsePlace(stored);
  if (!place || !isRecord(stored)) return [];
  return [toRecent(place, typeof stored.selectedAt === 'string' ? stored.selectedAt : '')];
}

function toRecent({ countryCode: _, ...place }: SelectedPlace, selectedAt: string): RecentLocation {
  return { ...place, selectedAt };
}

function isSamePlace(a: SelectedPlace, b: SelectedPlace): boolean {
  if (a.locationId !== undefined && b.locationId !== undefined) return a.locationId === b.locationId;
  return a.name === b.name && a.countryName === b.countryName;
}

/** The places picked last, newest first. */
export function useRecentLocations() {
  const [recentLocations, setRecentLocations] = useState<RecentLocation[]>([]);
  const [isLoading, setLoading] = useState(true);
  const reads = useNewest();

  const reload = (): Promise<void> => {
    const isNewest = reads.begin();
    return recents.read().then(
      (stored) => {
        if (isNewest()) setRecentLocations(stored);
        setLoading(false);
      },
      // What was known stays on show.
      () => setLoading(false),
    );
  };

  const load = useEffectEvent(reload);
  useEffect(() => {
    void load();
    return recents.subscribe((places) => {
      reads.cancel();
      setRecentLocations(places);
    });
  }, [reads]);

  return {
    recentLocations,
    isLoading,
    reload,
    addRecentLocation: async (place: SelectedPlace): Promise<void> => {
      try {
        await recents.update((known) =>
          [toRecent(place, new Date().toISOString()), ...known.filter((other) => !isSamePlace(other, place))].slice(0, MOST),
        );
      } catch {
        // The list is a convenience: the pick itself holds.
      }
    },
  };
}
