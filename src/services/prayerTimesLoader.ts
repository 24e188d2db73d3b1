import { createStore } from 'zustand/vanilla';
import { DEFAULT_PLACE } from '@/constants/defaults';
import { getCurrentPosition, readLocationPermission } from '@/platform/location';
import { createNewest, type IsNewest } from '@/utils/newest';
import { together } from '@/utils/together';
import { getTodayInTimezone } from '@/utils/timezone';
import { isKnownTimezone } from '@/utils/wallClock';
import { isNear } from './gpsPlace';
import { cachePrayerTimes, getCachedPrayerTimes, makeLocationKey } from './offlineCache';
import { beginsToday, daysFrom, getHeldPrayerTimes, holdPrayerTimes, readPrayerTimes } from './prayerDays';
import { getPrayerTimesByCoords, getPrayerTimesByLocationId, type LocationId, type PrayerTimesResponse } from './prayerTimes';

export interface PrayerTimesPlace {
  locationId?: LocationId;
  latitude: number;
  longitude: number;
}

export interface PrayerTimesRequest {
  /** Null while nobody has named one. */
  place: PrayerTimesPlace | null;
  days: number;
  method: string;
  madhab: string;
}

/**
 * How a run ended: with fresh times from the cache, with a reply of the backend, without any,
 * without any in time, or taken over by a newer run.
 */
export type PrayerTimesUpdate = 'cached' | 'updated' | 'failed' | 'timedOut' | 'superseded';

interface LoaderState {
  /** The last times that were found, and what they were asked for. */
  found: { reply: PrayerTimesResponse; request: PrayerTimesRequest } | null;
  /** Nothing has come since the last failure. */
  hasFailed: boolean;
  isLoading: boolean;
  error: string | null;
}

interface Run {
  request: PrayerTimesRequest;
  end: Promise<PrayerTimesUpdate>;
}

/** Loaders whose last run brought nothing. Each has its own, but once the backend answers one it may answer all. */
const inWant = new Set<() => void>();

/** Loads prayer times, the newest request only; times that were found stay until better ones arrive. */
export function createPrayerTimesLoader(onTimezone: (timezone: string, place: PrayerTimesPlace) => void) {
  const store = createStore<LoaderState>(() => ({ found: null, hasFailed: false, isLoading: true, error: null }));
  const runs = createNewest();
  let wanted: PrayerTimesRequest | undefined;
  let running: Run | undefined;

  const readStored = async (request: PrayerTimesRequest, isNewest: IsNewest): Promise<boolean> => {
    const { place, days, method, madhab } = request;
    if (!place) return false;
    const key = makeLocationKey(place);
    const cached = await getCachedPrayerTimes(key, method, madhab, days);
    const today = cached && readPrayerTimes(cached.data);
    const reply = today ?? (await getHeldPrayerTimes(`${key}_${method}_${madhab}`));
    if (!reply || !isNewest()) return false;
    store.setState({ found: { reply, request }, hasFailed: false });
    return cached !== null && today !== null && !cached.isExpired && beginsToday(today);
  };

  const run = async (request: PrayerTimesRequest, isNewest: IsNewest): Promise<PrayerTimesUpdate> => {
    store.setState({ error: null });
    const isFresh = await readStored(request, isNewest);
    if (!isNewest()) return 'superseded';
    if (isFresh) return 'cached';

    store.setState({ isLoading: true });
    try {
      const reply = await askTogether(request);
      if (!isNewest()) return 'superseded';
      store.setState({ found: { reply, request }, hasFailed: false });
      if (request.place && isKnownTimezone(reply.location.timezone)) onTimezone(reply.location.timezone, request.place);
      void keep(request, reply).then(() => inWant.forEach((retry) => retry()));
      return 'updated';
    } catch (error) {
      if (!isNewest()) return 'superseded';
      if (error instanceof Error && error.name === 'AbortError') return 'timedOut';
      store.setState({ hasFailed: true, error: (error instanceof Error && error.message) || 'Namaz vakitleri alınamadı' });
      return 'failed';
    }
  };

  const load = (request: PrayerTimesRequest): Promise<PrayerTimesUpdate> => {
    wanted = request;
    // Whoever asks for what is already under way waits for it.
    if (running && isSameRequest(running.request, request)) return running.end;
    inWant.delete(refresh);
    const isNewest = runs.begin();
    const end = run(request, isNewest).then((update) => {
      if (isNewest()) {
        running = undefined;
        if (update !== 'cached' && update !== 'updated') inWant.add(refresh);
        store.setState({ isLoading: false });
      }
      return update;
    });
    running = { request, end };
    return end;
  };

  /** Loads again what was asked for last. */
  const refresh = async (): Promise<PrayerTimesUpdate> => (wanted ? load(wanted) : 'superseded');

  return {
    store,
    load,
    refresh,
    /** Takes its say from the run under way. */
    stop: (): void => {
      runs.cancel();
      running = undefined;
      inWant.delete(refresh);
    },
    /** Loads again if the last run brought nothing or its times begin on a day that is over. */
    catchUp: (): void => {
      const { found } = store.getState();
      if (wanted && !running && (inWant.has(refresh) || !found || !beginsToday(found.reply))) void load(wanted);
    },
  };
}

/** Home screen, notifications and widgets want the same times at the same moment: one request serves them. */
const askTogether = together(ask);

async function ask(request: PrayerTimesRequest): Promise<PrayerTimesResponse> {
  const reply = readPrayerTimes(await fetchTimes(request));
  // Days that are over by the phone's calendar help no more than none: one of the two clocks is wrong.
  if (!reply || daysFrom(getTodayInTimezone(reply.location.timezone), reply).length === 0) throw new Error('No data received');
  return reply;
}

async function keep({ place, days, method, madhab }: PrayerTimesRequest, reply: PrayerTimesResponse): Promise<void> {
  if (!place) return;
  const key = makeLocationKey(place);
  await Promise.all([
    cachePrayerTimes(key, method, madhab, reply, days),
    holdPrayerTimes(`${key}_${method}_${madhab}`, reply),
  ]);
}

async function fetchTimes({ place, days, method, madhab }: PrayerTimesRequest): Promise<PrayerTimesResponse> {
  if (place?.locationId) return getPrayerTimesByLocationId(place.locationId, days, null, method, madhab);
  const { latitude, longitude } = place ?? (await locateWithoutAsking()) ?? DEFAULT_PLACE;
  return getPrayerTimesByCoords(latitude, longitude, days, null, method, madhab);
}

async function locateWithoutAsking() {
  const { status } = await readLocationPermission();
  return status === 'granted' ? getCurrentPosition() : null;
}

function isSameRequest(a: PrayerTimesRequest, b: PrayerTimesRequest): boolean {
  return a.days === b.days && a.method === b.method && a.madhab === b.madhab && isSamePlace(a.place, b.place);
}

function isSamePlace(a: PrayerTimesPlace | null, b: PrayerTimesPlace | null): boolean {
  return a === b || (!!a && !!b && makeLocationKey(a) === makeLocationKey(b));
}

/** Whether times that were asked for will do for another place, method and madhab. */
export function isAnswerTo(asked: PrayerTimesRequest, { place, method, madhab }: Omit<PrayerTimesRequest, 'days'>): boolean {
  return asked.method === method && asked.madhab === madhab && isSameArea(asked.place, place);
}

function isSameArea(a: PrayerTimesPlace | null, b: PrayerTimesPlace | null): boolean {
  return isSamePlace(a, b) || (!!a && !!b && !a.locationId && !b.locationId && isNear(a, b));
}
