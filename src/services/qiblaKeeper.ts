import { createStore } from 'zustand/vanilla';
import { type Coordinates, getCurrentPosition, readLocationPermission } from '@/platform/location';
import { messageOf } from '@/utils/messageOf';
import { calculateQiblaDirection, DEFAULT_LAT, DEFAULT_LON, haversineDistance, KAABA_LAT, KAABA_LON } from '@/utils/qiblaCalculations';
import type { PlaceState } from './placeKeeper';

/** The way to the Kaaba from the user's place. */
export interface QiblaData {
  /** Degrees clockwise from true north. */
  qiblaFromNorth: number;
  /** In whole kilometres. */
  distance: number;
  userLat: number;
  userLng: number;
  /** Epoch milliseconds. */
  calculatedAt: number;
  source: 'gps' | 'manual' | 'default';
}

export interface QiblaState {
  qiblaData: QiblaData | null;
  isCalculating: boolean;
  /** A computation has ended, be it in a failure. */
  isReady: boolean;
  error: string | null;
}

type KnownPlace = Pick<PlaceState, 'location' | 'source' | 'isLoading'>;

/** The start of the app has more urgent things to do. */
const FIRST_DELAY_MS = 1500;
const FAILED = 'Kıble hesaplanamadı';
const DEFAULT_PLACE = { latitude: DEFAULT_LAT, longitude: DEFAULT_LON };

export const distanceToKaaba = ({ latitude, longitude }: Coordinates) =>
  Math.round(haversineDistance(latitude, longitude, KAABA_LAT, KAABA_LON));

const qiblaFrom = (place: Coordinates, source: QiblaData['source']): QiblaData => ({
  qiblaFromNorth: calculateQiblaDirection(place.latitude, place.longitude),
  distance: distanceToKaaba(place),
  userLat: place.latitude,
  userLng: place.longitude,
  calculatedAt: Date.now(),
  source,
});

export const failureText = (error: unknown) => messageOf(error) || FAILED;

/** Keeps the way to the Kaaba for wherever the user is, and computes it anew when their place has another name. */
export function createQiblaKeeper() {
  const store = createStore<QiblaState>(() => ({ qiblaData: null, isCalculating: false, isReady: false, error: null }));
  let known: KnownPlace = { location: null, source: null, isLoading: true };
  let first: ReturnType<typeof setTimeout> | undefined;

  async function compute(): Promise<QiblaData> {
    const { status } = await readLocationPermission();
    const position = status === 'granted' ? await getCurrentPosition().catch(() => null) : null;
    if (position) return qiblaFrom(position, 'gps');
    if (known.location && known.source) return qiblaFrom(known.location, known.source === 'manual' ? 'manual' : 'default');
    return qiblaFrom(DEFAULT_PLACE, 'default');
  }

  async function recalculate(): Promise<void> {
    if (store.getState().isCalculating || known.isLoading) return;
    store.setState({ isCalculating: true, error: null });
    try {
      store.setState({ qiblaData: await compute() });
    } catch (error) {
      store.setState({ qiblaData: qiblaFrom(DEFAULT_PLACE, 'default'), error: failureText(error) });
    }
    store.setState({ isCalculating: false, isReady: true });
  }

  return {
    store,
    recalculate,
    follow(next: KnownPlace) {
      const last = known.location;
      known = next;
      if (next.isLoading) return;
      if (!first) first = setTimeout(() => void recalculate(), FIRST_DELAY_MS);
      else if (next.location && (next.location.city !== last?.city || next.location.district !== last?.district)) void recalculate();
    },
    stop: () => clearTimeout(first),
  };
}
