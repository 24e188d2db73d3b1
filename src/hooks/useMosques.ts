import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { MOVED_KM, USUAL_RADIUS } from '@/constants/mosqueFinder';
import { askLocationPermission, type Coordinates, getLastKnownPosition, readLocationPermission } from '@/platform/location';
import { findPosition, offerLocation } from '@/services/gpsPlace';
import { compareDistance, getNearbyMosques, isAbout, type Mosque, prepareMosqueForUI, searchMosques, seenFrom } from '@/services/mosqueApi';
import { cacheMosques, readLastMosques } from '@/services/mosqueRecords';
import { useNewest } from '@/utils/newest';
import { kilometresBetween } from '@/utils/distance';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { useEachOpening } from './useEachOpening';
import { useLater } from './useLater';
import { useRetries } from './useRetries';

/** What went wrong, for the screen to say in the user's language. */
export type MosqueError = 'position' | 'load' | 'search';

export interface FoundMosques {
  /** What the mosques were searched by. */
  text: string;
  mosques: Mosque[];
}

interface MosquesState {
  nearby: Mosque[];
  /** Null without a search. */
  found: FoundMosques | null;
  /** The backend knows well-known mosques only. */
  isSelection: boolean;
  loading: boolean;
  error: MosqueError | null;
  userLocation: Coordinates | null;
  /** Undefined until the phone has told. */
  locationPermission: boolean | undefined;
}

const AT_FIRST: MosquesState = {
  nearby: [],
  found: null,
  isSelection: false,
  loading: false,
  error: null,
  userLocation: null,
  locationPermission: undefined,
};

const RADIUS_DELAY_MS = 500;

const isGranted = (answer: ReturnType<typeof readLocationPermission>) => answer.then(({ status }) => status === 'granted', () => false);

/**
 * The mosques around the user, or those that a search found; only the newest load or search has its say.
 * `mayLocate` is what the app knows of the permission: the home screen's question may be answered while the finder is open.
 */
export function useMosques(mayLocate = false) {
  const [state, setState] = useState(AT_FIRST);
  const change = (news: Partial<MosquesState>) => setState((before) => ({ ...before, ...news }));
  const loads = useNewest();
  const radius = useRef(USUAL_RADIUS);
  const position = useRef<Coordinates | null>(null);
  /** What the newest search is for; empty for the mosques around. */
  const wanted = useRef('');
  const wasGranted = useRef(false);
  const later = useLater();

  /** Mosques that were loaded for another position stay, with their distances from this one. */
  const moveTo = (place: Coordinates | null) => {
    position.current = place;
    const fromHere = (mosques: Mosque[]) => mosques.map(({ originalData }) => seenFrom(place, originalData)).sort(compareDistance);
    setState(({ nearby, found, ...before }) => ({
      ...before,
      userLocation: place,
      nearby: fromHere(nearby),
      found: found && { ...found, mosques: fromHere(found.mosques) },
    }));
  };

  /** A list loaded elsewhere is loaded again. */
  const arriveAt = (place: Coordinates) => {
    const before = position.current;
    moveTo(place);
    if (!wanted.current && before && kilometresBetween(before, place) > MOVED_KM) void load(place);
  };

  /** Brings list and distances to where the phone is now or, if that can't be found, was last. */
  const followUser = async (): Promise<void> => {
    const place = await findPosition();
    if (place) arriveAt(place);
  };

  /** The last known position at once; the true one follows. */
  const locate = async (): Promise<Coordinates | null> => {
    if ((await readLocationPermission()).status !== 'granted') return null;
    await offerLocation();
    const last = await getLastKnownPosition().catch(() => null);
    if (!last) return findPosition();
    void followUser();
    return last;
  };

  const findUser = async (): Promise<Coordinates | null> => {
    const place = await locate().catch(() => null);
    if (place) moveTo(place);
    return place;
  };

  /** An error stays until the same question is answered, or another one is asked. */
  const begin = (question: string) => {
    change(wanted.current === question ? { loading: true } : { loading: true, error: null });
    wanted.current = question;
    return loads.begin();
  };

  const load = async (place?: Coordinates): Promise<void> => {
    const isNewest = begin('');
    change({ found: null });
    const from = place ?? (await findUser());
    if (!isNewest()) return;
    if (!from) {
      moveTo(null);
      change({ loading: false, error: 'position' });
      return;
    }
    const { success, mosques, isSelection = false } = await getNearbyMosques(from.latitude, from.longitude, radius.current);
    if (!isNewest()) return;
    if (!success) {
      change({ loading: false, error: 'load' });
      return;
    }
    const nearby = mosques.map(prepareMosqueForUI);
    change({ nearby, isSelection, loading: false, error: null });
    if (nearby.length > 0) void cacheMosques(nearby, from);
  };

  const searchByName = async (text: string): Promise<void> => {
    if (!text.trim()) return load();
    const isNewest = begin(text);
    const from = position.current ?? (await findUser());
    if (!isNewest()) return;
    const reply = await searchMosques(text, from?.latitude, from?.longitude);
    if (!isNewest()) return;
    const answered = reply.mosques.map(prepareMosqueForUI);
    setState(({ nearby, ...before }) => {
      // Mosques around that fit the text stay, whatever the backend goes by. Without a network there are no others.
      const others = nearby.filter((mosque) => isAbout(text, mosque) && !answered.some(({ id }) => id === mosque.id));
      const found = { text, mosques: [...others, ...answered].sort(compareDistance) };
      return { ...before, nearby, found, isSelection: reply.isSelection ?? before.isSelection, loading: false, error: reply.success ? null : 'search' };
    });
  };

  /** Asks the last question again. */
  const retry = () => searchByName(wanted.current);
  const shown = state.found?.mosques ?? state.nearby;
  // Where there is nothing to show, the card that says so tries again.
  useRetries(state.error !== null && shown.length > 0, retry);

  /** Asks, or opens the settings where the phone no longer asks. */
  const requestLocationPermission = async (): Promise<boolean> => {
    const before = await readLocationPermission().catch(() => null);
    if (before && before.status !== 'granted' && !before.canAskAgain) {
      await safeOpenSettings();
      return false;
    }
    const isNowGranted = await isGranted(askLocationPermission());
    change({ locationPermission: isNowGranted });
    if (isNowGranted) void retry();
    return isNowGranted;
  };

  const start = async () => {
    const last = await readLastMosques();
    if (last && !position.current) {
      change({ nearby: last.mosques });
      if (last.position) moveTo(last.position);
    }
    await retry();
  };

  /** Reads the permission anew: the user may have changed it in the settings. */
  const look = async (isStart: boolean) => {
    const locationPermission = await isGranted(readLocationPermission());
    const isNew = locationPermission && !wasGranted.current;
    wasGranted.current = locationPermission;
    change(isNew ? { locationPermission, loading: true } : { locationPermission });
    if (isNew) await (isStart ? start() : retry());
    // Whoever left for the way to a mosque comes back somewhere else, perhaps days later and in another town.
    else if (locationPermission && position.current) void followUser();
  };
  useEachOpening((isReturn) => void look(!isReturn));
  const lookAgain = useEffectEvent(() => void look(false));
  useEffect(() => {
    if (mayLocate) lookAgain();
  }, [mayLocate]);

  return {
    ...state,
    /** Those on show: found, or nearby. */
    mosques: shown,
    searchByName,
    retry,
    followUser,
    requestLocationPermission,
    clearError: () => change({ error: null }),
    /** Loads the mosques within the new radius, once the user has settled on one. */
    setRadius: (metres: number): void => {
      if (metres === radius.current) return;
      radius.current = metres;
      if (state.locationPermission && !wanted.current) later.plan(RADIUS_DELAY_MS, () => void load());
    },
  };
}
