import { type Coordinates, getCurrentPosition, getLastKnownPosition, reverseGeocode } from '@/platform/location';
import { getTimezoneFromCoords } from '@/utils/timezone';
import { isNear, type UserLocation } from './placeRecord';
import { getPrayerTimesByCoords } from './prayerTimes';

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
