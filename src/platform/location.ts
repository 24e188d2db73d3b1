import {
  Accuracy,
  enableNetworkProviderAsync,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  getProviderStatusAsync,
  type LocationObject,
  type LocationPermissionResponse,
  requestForegroundPermissionsAsync,
  reverseGeocodeAsync,
  watchPositionAsync,
} from 'expo-location';
import { withTimeout } from '@/utils/withTimeout';
import { LOCATION_TIMEOUT_MS } from './locationTimeout';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

export interface LocationPermission {
  status: 'granted' | 'denied' | 'undetermined';
  /** Whether the system would still ask the user. */
  canAskAgain: boolean;
}

/** What the geocoder knows of a position, in the device's language. */
export interface Address {
  city: string | null;
  district: string | null;
  subregion: string | null;
  region: string | null;
  country: string | null;
  isoCountryCode: string | null;
}

const toPermission = ({ status, canAskAgain = true }: LocationPermissionResponse): LocationPermission => ({
  status: status === 'granted' || status === 'denied' ? status : 'undetermined',
  canAskAgain,
});

const toCoordinates = ({ coords: { latitude, longitude } }: LocationObject): Coordinates => ({ latitude, longitude });

export async function readLocationPermission(): Promise<LocationPermission> {
  return toPermission(await getForegroundPermissionsAsync());
}

/** Shows the system's question, unless it has been answered for good. */
export async function askLocationPermission(): Promise<LocationPermission> {
  return toPermission(await requestForegroundPermissionsAsync());
}

/**
 * The position now, to about a hundred metres. Rejects after ten seconds.
 * With `mayOfferSettings` the system may offer to switch its location service on. Only for what the user asked for:
 * the dialog sends the app to the background, and what runs on each return would open it again and again.
 */
export async function getCurrentPosition({ mayOfferSettings = false } = {}): Promise<Coordinates> {
  // Apart from the search for the position, whose time would run while the user reads. After a "no" there may be GPS still.
  if (mayOfferSettings) await enableNetworkProviderAsync().catch(() => undefined);
  const { networkAvailable } = await getProviderStatusAsync();
  // GPS alone is only asked when the position has to be precise.
  const accuracy = networkAvailable === false ? Accuracy.High : Accuracy.Balanced;
  const position = getCurrentPositionAsync({ accuracy, mayShowUserSettingsDialog: false });
  return toCoordinates(await withTimeout(position, LOCATION_TIMEOUT_MS, 'GPS timeout'));
}

export async function getLastKnownPosition(): Promise<Coordinates | null> {
  const position = await getLastKnownPositionAsync();
  return position && toCoordinates(position);
}

/**
 * Tells each time the user has gone a hundred metres on; returns the way to stop. It never asks for the permission,
 * and without it stays silent.
 */
export function watchPosition(onMove: (position: Coordinates) => void): () => void {
  const options = { accuracy: Accuracy.Balanced, distanceInterval: 100, timeInterval: 30_000 };
  let isStopped = false;
  const watch = watchPositionAsync(options, (position) => !isStopped && onMove(toCoordinates(position)));
  watch.catch(() => {});
  return () => {
    isStopped = true;
    // It may only just be starting.
    watch.then(({ remove }) => remove()).catch(() => {});
  };
}

/** Rejects without a network, and null where nothing is known. */
export async function reverseGeocode({ latitude, longitude }: Coordinates): Promise<Address | null> {
  // From Android 13 on a failed search never answers at all.
  const addresses = reverseGeocodeAsync({ latitude, longitude });
  return (await withTimeout(addresses, LOCATION_TIMEOUT_MS, 'Geocoder timeout'))[0] ?? null;
}
