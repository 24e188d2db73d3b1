import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { USUAL_RADIUS } from '@/constants/mosqueFinder';
import { onForeground } from '@/platform/lifecycle';
import { askLocationPermission, type Coordinates, getCurrentPosition, getLastKnownPosition, readLocationPermission } from '@/platform/location';
import { getNearbyMosques, type Mosque, type MosquesReply, prepareMosqueForUI, searchMosques } from '@/services/mosqueApi';
import { keepMosques, readLastMosques } from '@/services/mosqueRecords';
import { useNewest } from '@/utils/newest';
import { kilometresBetween } from '@/utils/distance';
import { safeOpenSettings } from '@/utils/safeOpenSettings';
import { useLater } from './useLater';

/** What went wrong, for the screen to say in the user's language. */
export type MosqueError = 'position' | 'load' | 'search';

interface MosquesState {
  mosques: Mosque[];
  loading: boolean;
  error: MosqueError | null;
  userLocation: Coordinates | null;
  /** Undefined until the phone has told. */
  locationPermission: boolean | undefined;
}

/** From here on distances and walking times would be wrong. */
const MOVED_KM = 0.2;
const RADIUS_DELAY_MS = 500;

const isGranted = (answer: ReturnType<typeof readLocationPermission>) => answer.then(({ status }) => status === 'granted', () => false);

/** The mosques around the user, or those that a search found; only the newest load or search has its say. */
export function useMosques(startRadius = USUAL_RADIUS) {
  const [state, setState] = useState<MosquesState>({ mosques: [], loading: false, error: null, userLocation: null, locationPermission: undefined });
  const change = (news: Partial<MosquesState>) => setState((before) => ({ ...before, ...news }));
  const loads = useNewest();
  const radius = useRef(startRadius);
  const position = useRef<Coordinates | null>(null);
  const isSearch = useRef(false);
  const wasGranted = useRef(false);
  const later = useLater();

  const moveTo = (place: Coordinates) => {
    position.current = place;
    change({ userLocation: place });
  };

  /** The last known position at once; the true one follows, and a list loaded elsewhere is loaded again. */
  const locate = async (): Promise<Coordinates | null> => {
    if ((await readLocationPermission()).status !== 'granted') return null;
    const last = await getLastKnownPosition().catch(() => null);
    const fresh = getCurrentPosition();
    if (!last) return fresh;
    fresh.then(
      (place) => {
        const before = position.current;
        moveTo(place);
        if (!isSearch.current && before && kilometresBetween(before, place) > MOVED_KM) void load(place);
      },
      () => undefined,
    );
    return last;
  };

  const findUser = async (): Promise<Coordinates | null> => {
    const place = await locate().catch(() => null);
    if (place) moveTo(place);
    return place;
  };

  const show = (reply: MosquesReply, error: MosqueError): Mosque[] => {
    const mosques = reply.mosques.map(prepareMosqueForUI);
    change(reply.success ? { mosques, loading: false, error: null } : { loading: false, error });
    return mosques;
  };

  const load = async (place?: Coordinates): Promise<void> => {
    const isNewest = loads.begin();
    isSearch.current = false;
    change({ loading: true, error: null });
    const from = place ?? (await findUser());
    if (!isNewest()) return;
    if (!from) {
      change({ loading: false, error: 'position' });
      return;
    }
    const reply = await getNearbyMosques(from.latitude, from.longitude, radius.current);
    if (!isNewest()) return;
    const mosques = show(reply, 'load');
    if (mosques.length > 0) void keepMosques(mosques, from);
  };

  const searchByName = async (text: string): Promise<void> => {
    if (!text.trim()) return load();
    const isNewest = loads.begin();
    isSearch.current = true;
    change({ loading: true, error: null });
    const from = position.current ?? (await findUser());
    if (!isNewest()) return;
    const reply = await searchMosques(text, from?.latitude, from?.longitude, radius.current);
    if (isNewest()) show(reply, 'search');
  };

  /** Asks, or opens the settings where the phone no longer asks. */
  const requestLocationPermission = async (): Promise<boolean> => {
    const before = await readLocationPermission().catch(() => null);
    if (before && before.status !== 'granted' && !before.canAskAgain) {
      await safeOpenSettings();
      return false;
    }
    const isNowGranted = await isGranted(askLocationPermission());
    change({ locationPermission: isNowGranted });
    if (isNowGranted) void load();
    return isNowGranted;
  };

  const start = async () => {
    const last = await readLastMosques();
    if (last && !position.current) {
      change({ mosques: last.mosques });
      if (last.position) moveTo(last.position);
    }
    await load();
  };

  /** The user may have been in the settings meanwhile. */
  const look = useEffectEvent(async (isStart: boolean) => {
    const locationPermission = await isGranted(readLocationPermission());
    const isNew = locationPermission && !wasGranted.current;
    wasGranted.current = locationPermission;
    change(isNew ? { locationPermission, loading: true } : { locationPermission });
    if (isNew) await (isStart ? start() : load());
  });
  useEffect(() => {
    void look(true);
    return onForeground(() => void look(false));
  }, []);

  return {
    ...state,
    refreshMosques: () => load(),
    searchByName,
    requestLocationPermission,
    clearError: () => change({ error: null }),
    /** Loads what lies within it, once the user has settled. */
    setRadius: (metres: number): void => {
      if (metres === radius.current) return;
      radius.current = metres;
      if (state.locationPermission) later.plan(RADIUS_DELAY_MS, () => void load());
    },
  };
}
