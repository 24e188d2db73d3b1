import { zoomToDelta } from '@/constants/mosqueFinder';
import type { Coordinates } from '@/platform/location';
import { type Region, regionAround } from '@/platform/map';

/** A region with all the points a little above its middle, since the panel covers what is below. */
export function regionOf(points: Coordinates[]): Region {
  if (points.length === 1) return { ...points[0]!, ...zoomToDelta(13) };
  const region = regionAround(points, 1.6, 0.01);
  return { ...region, latitude: region.latitude - 0.1 * region.latitudeDelta };
}
