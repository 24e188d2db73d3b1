const EARTH_RADIUS_KM = 6371;

export const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** How far two places lie apart as seen from the earth's centre, in radians. */
export function centralAngle(latitude1: number, longitude1: number, latitude2: number, longitude2: number): number {
  const a =
    Math.sin(toRadians(latitude2 - latitude1) / 2) ** 2 +
    Math.cos(toRadians(latitude1)) * Math.cos(toRadians(latitude2)) * Math.sin(toRadians(longitude2 - longitude1) / 2) ** 2;
  // Rounding may carry `a` a hair above 1 between antipodes.
  return 2 * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)));
}

/** Great-circle distance in kilometres. */
export const haversineDistance = (...places: Parameters<typeof centralAngle>): number => EARTH_RADIUS_KM * centralAngle(...places);

interface Place {
  latitude: number;
  longitude: number;
}

export const kilometresBetween = (a: Place, b: Place): number => haversineDistance(a.latitude, a.longitude, b.latitude, b.longitude);
