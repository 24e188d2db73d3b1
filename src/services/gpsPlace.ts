import { type Coordinates, getCurrentPosition, getLastKnownPosition, reverseGeocode } from '@/platform/location';
import { haversineDistance } from '@/utils/qiblaCalculations';
import { getTimezoneFromCoords } from '@/utils/timezone';
import { getPrayerTimesByCoords, type LocationId } from './prayerTimes';

export interface UserLocation extends Coordinates {
  city: string;
  /** The district of a GPS place, the province or region of one picked by hand. */
  district?: string;
  country: string;
  /** ISO code; GPS places only. */
  countryCode?: string;
  /** The backend's id; only places picked from its database. */
  locationId?: LocationId;
  /** IANA name: guessed from the position until the backend has named it. */
  timezone: string;
}

/** Prayer times hardly change within it, so the phone counts as not having moved. */
const MOVED_KM = 50;

/** Stands for the city until a reply of the backend names it. */
export const UNNAMED = 'Bilinmeyen';

/** Where the phone is now; null without a position. */
export async function locatePhone(options?: { mayOfferSettings?: boolean }): Promise<UserLocation | null> {
  try {
    const position = await getCurrentPosition(options).catch(() => getLastKnownPosition());
    if (!position) return null;
    const address = await reverseGeocode(position).catch(() => null);
    const named = address?.city || address?.subregion || address?.region;
    // Not every phone has a geocoder, and none has one without a network.
    const known = named ? undefined : await askBackend(position);
    return {
      ...position,
      city: named || known?.city || UNNAMED,
      district: address?.district || undefined,
      country: address?.country || known?.country || 'Türkiye',
      countryCode: address?.isoCountryCode || undefined,
      timezone: getTimezoneFromCoords(position.latitude, position.longitude),
    };
  } catch {
    return null;
  }
}

async function askBackend({ latitude, longitude }: Coordinates) {
  const reply = await getPrayerTimesByCoords(latitude, longitude).catch(() => undefined);
  return reply?.location;
}

/** The same, but null too while the phone is still near the known place; then GPS stays off. */
export async function locateMovedPhone(known: Coordinates | null): Promise<UserLocation | null> {
  const last = await getLastKnownPosition().catch(() => null);
  return last && known && isNear(last, known) ? null : locatePhone();
}

export function isNear(a: Coordinates, b: Coordinates): boolean {
  return haversineDistance(a.latitude, a.longitude, b.latitude, b.longitude) < MOVED_KM;
}
