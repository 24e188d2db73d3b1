import { zoomToDelta } from '@/constants/mosqueFinder';
import type { Region } from '@/platform/map';

const SMALLEST_SPAN = 0.01;
const MARGIN = 1.6;

/** Holds all the points, a little above the middle, since the panel covers what is below. */
export function regionOf(points: { latitude: number; longitude: number }[]): Region {
  if (points.length === 1) return { ...points[0]!, ...zoomToDelta(13) };
  const spanOf = (values: number[]) => {
    const [low, high] = [Math.min(...values), Math.max(...values)];
    return { middle: (low + high) / 2, delta: Math.max((high - low) * MARGIN, SMALLEST_SPAN) };
  };
  const latitude = spanOf(points.map((point) => point.latitude));
  const longitude = spanOf(points.map((point) => point.longitude));
  return {
    latitude: latitude.middle - 0.1 * latitude.delta,
    longitude: longitude.middle,
    latitudeDelta: latitude.delta,
    longitudeDelta: longitude.delta,
  };
}
