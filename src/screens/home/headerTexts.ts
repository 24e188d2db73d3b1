import type { LocationSource, UserLocation } from '@/contexts/LocationContext';

const JOINED_LENGTH = 12;

/** Names come in capitals or in small letters from some sources; one that mixes them knows how it is written. */
function toTitleCase(name: string): string {
  return name
    .split(' ')
    .map((word) => (word === word.toLowerCase() || word === word.toUpperCase() ? capitalize(word) : word))
    .join(' ');
}

const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();

/** The city, with its district or province where there is room for both; empty for an unknown place. */
export function cityTitle(place: Pick<UserLocation, 'city' | 'district'> | null, source: LocationSource | null): string {
  if (!place?.city) return '';
  const city = toTitleCase(place.city);
  if (source === 'gps' || !place.district || place.district === place.city) return city;
  const joined = `${city} - ${toTitleCase(place.district)}`;
  return joined.length > JOINED_LENGTH ? city : joined;
}
