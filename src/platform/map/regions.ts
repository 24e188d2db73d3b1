import type { Coordinates } from '../location';
import type { Region } from './types';

/** Carries a line on beyond ±180° where it crosses the date line; otherwise it would run back round the world. */
export function unwrapped(points: Coordinates[]): Coordinates[] {
  let last = points[0]?.longitude ?? 0;
  return points.map((point) => {
    last = point.longitude + 360 * Math.round((last - point.longitude) / 360);
    return { latitude: point.latitude, longitude: last };
  });
}

export const toLongitude = (degrees: number) => ((((degrees + 180) % 360) + 360) % 360) - 180;

/** The region that holds a line, with `margin` times its size; at least `leastSpan` degrees wide and at most the whole earth. */
export function regionAround(line: Coordinates[], margin = 1.3, leastSpan = 0.5): Region {
  const points = unwrapped(line);
  const latitudes = points.map(({ latitude }) => latitude);
  const longitudes = points.map(({ longitude }) => longitude);
  const [south, north] = [Math.min(...latitudes), Math.max(...latitudes)];
  const [west, east] = [Math.min(...longitudes), Math.max(...longitudes)];
  return {
    latitude: (south + north) / 2,
    longitude: toLongitude((west + east) / 2),
    latitudeDelta: Math.min(180, Math.max(leastSpan, (north - south) * margin)),
    longitudeDelta: Math.min(360, Math.max(leastSpan, (east - west) * margin)),
  };
}
