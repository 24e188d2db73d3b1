import type { Coordinates } from '@/platform/location';
import { computeGeodesicPoints } from '@/utils/geodesic';
import { KAABA_LAT, KAABA_LON } from '@/utils/qiblaCalculations';

export const KAABA: Coordinates = { latitude: KAABA_LAT, longitude: KAABA_LON };

/** From the user to the Kaaba along the great circle; the farther, the more points. */
export function qiblaLine({ latitude, longitude }: Coordinates): Coordinates[] {
  const apart = Math.abs(latitude - KAABA_LAT) + Math.abs(longitude - KAABA_LON);
  return computeGeodesicPoints(latitude, longitude, KAABA_LAT, KAABA_LON, apart > 60 ? 80 : apart > 30 ? 60 : 40);
}

/** The few points that a camera needs to show the whole line. */
export function fitPoints(line: Coordinates[]): Coordinates[] {
  if (line.length <= 2) return line;
  const last = line.length - 1;
  return [0, 0.25, 0.5, 0.75, 1].flatMap((part) => line[part === 1 ? last : Math.floor(part * line.length)] ?? []);
}
