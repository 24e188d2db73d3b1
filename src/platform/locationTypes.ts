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

/** How long a position, and an address, may take. */
export const LOCATION_TIMEOUT_MS = 10_000;
