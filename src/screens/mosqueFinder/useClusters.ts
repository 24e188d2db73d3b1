import { useMemo } from 'react';
import Supercluster from 'supercluster';
import type { Region } from '@/platform/map';
import type { Mosque } from '@/services/mosqueApi';
import { clamp } from '@/utils/clamp';

export type Pin = { mosque: Mosque } | { id: number; count: number; latitude: number; longitude: number; opensAt: number };

const OPTIONS = { radius: 50, maxZoom: 16, minPoints: 2 };

/** What of the mosques lies in view, those too close together as one. */
export function useClusters(mosques: Mosque[], region: Region, width: number): Pin[] {
  const index = useMemo(
    () =>
      new Supercluster<{ mosque: Mosque }>(OPTIONS).load(
        mosques.map((mosque) => ({ type: 'Feature', properties: { mosque }, geometry: { type: 'Point', coordinates: [mosque.lng, mosque.lat] } })),
      ),
    [mosques],
  );
  const { latitude, longitude, latitudeDelta, longitudeDelta } = region;
  const zoom = clamp(Math.round(Math.log2((360 * width) / (256 * longitudeDelta))), 0, 20);
  // A little beyond the edges, so that a pin doesn't come in late.
  const box: [number, number, number, number] = [longitude - longitudeDelta, latitude - latitudeDelta, longitude + longitudeDelta, latitude + latitudeDelta];
  return index.getClusters(box, zoom).map(({ properties, geometry }) => {
    if (!('cluster' in properties)) return { mosque: properties.mosque };
    const [lng = 0, lat = 0] = geometry.coordinates;
    const id = properties.cluster_id;
    return { id, count: properties.point_count, latitude: lat, longitude: lng, opensAt: index.getClusterExpansionZoom(id) };
  });
}
