import type { TranslationKey } from '@/i18n';
import type { Region } from '@/platform/map';

export type MosqueFilter = 'nearby' | 'favorites';
export type MosqueSort = 'distance' | 'rating' | 'walkTime';
export type ChipIcon = 'location' | 'star' | 'walk';

export const FILTER_OPTIONS: readonly { type: MosqueFilter; labelKey: TranslationKey; icon: ChipIcon }[] = [
  { type: 'nearby', labelKey: 'mosque.filterNearby', icon: 'location' },
  { type: 'favorites', labelKey: 'mosque.filterFavorites', icon: 'star' },
];

export const SORT_OPTIONS: readonly { type: MosqueSort; labelKey: TranslationKey; icon: ChipIcon }[] = [
  { type: 'distance', labelKey: 'mosque.sortDistance', icon: 'location' },
  { type: 'rating', labelKey: 'mosque.sortRating', icon: 'star' },
  { type: 'walkTime', labelKey: 'mosque.sortWalking', icon: 'walk' },
];

/** Metres. */
export const DISTANCE_OPTIONS: readonly { value: number; label: string }[] = [1, 2, 5, 10, 25].map((km) => ({ value: 1000 * km, label: `${km} km` }));
export const USUAL_RADIUS = 5000;

/** For a user who has moved so far, the list's distances and walking times would be wrong. */
export const MOVED_KM = 0.2;

export const LIST_SNAP_POINTS = ['15%', '38%', '92%'];
/** The middle stop is higher for a notice: its buttons stand at its end, and it only scrolls with the panel all the way up. */
export const NOTICE_SNAP_POINTS = ['15%', '60%', '92%'];
export const DETAIL_SNAP_POINTS = ['30%', '50%', '92%'];

export const DEFAULT_REGION: Region = { latitude: 39.9334, longitude: 32.8597, latitudeDelta: 0.05, longitudeDelta: 0.05 };

export const ONBOARDING_KEY = '@mosque_finder_onboarding_shown';

/** How many degrees a zoom level shows. */
export const zoomToDelta = (zoom: number) => ({ latitudeDelta: 360 / 2 ** zoom, longitudeDelta: 360 / 2 ** zoom });

const SPANS = [[20_000, 0.3], [10_000, 0.15], [5000, 0.07], [2000, 0.035]] as const;

/** How many degrees to show for what lies so many metres away. */
export function getDeltaForDistance(metres: number) {
  const delta = SPANS.find(([above]) => metres > above)?.[1] ?? 0.02;
  return { latitudeDelta: delta, longitudeDelta: delta };
}
