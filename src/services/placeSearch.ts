import { isRecord } from '@/utils/json';
import type { SelectedPlace } from './placeKeeper';
import { searchLocations, searchPlaces } from './prayerTimes';

export interface FoundPlace extends SelectedPlace {
  /** Tells the rows of a list apart. */
  key: string;
}

/** Makes sense of a place from the network or the storage; undefined when nobody could find prayer times for it. */
export function parsePlace(value: unknown): SelectedPlace | undefined {
  if (!isRecord(value)) return undefined;
  const text = (part: unknown) => (typeof part === 'string' && part.trim() ? part : undefined);
  const { locationId: id, latitude, longitude } = value;

  const name = text(value.name);
  const locationId = typeof id === 'string' || typeof id === 'number' ? id : undefined;
  const position =
    Number.isFinite(latitude) && Number.isFinite(longitude)
      ? { latitude: latitude as number, longitude: longitude as number }
      : undefined;
  if (!name || (locationId === undefined && !position)) return undefined;
  return {
    locationId,
    name,
    stateName: text(value.stateName),
    countryName: text(value.countryName),
    countryCode: text(value.countryCode),
    ...position,
  };
}

/** Official times exist for the places of the backend's database, so they come first unless the whole world is asked for. */
export async function findPlaces(query: string, isWorldwide: boolean): Promise<FoundPlace[]> {
  const known = isWorldwide ? [] : await findInDatabase(query);
  return known.length > 0 ? known : findInWorld(query);
}

async function findInDatabase(query: string): Promise<FoundPlace[]> {
  const { results } = await searchLocations(query, 30);
  return results.flatMap(({ id, ...rest }) => {
    // Without its code the country's usual method couldn't be told; not every backend sends it.
    const countryCode = rest.countryCode ?? (/^t[uü]rk/i.test(rest.countryName) ? 'TR' : undefined);
    const place = parsePlace({ ...rest, locationId: id, countryCode });
    return place ? { ...place, key: `db_${id}` } : [];
  });
}

async function findInWorld(query: string): Promise<FoundPlace[]> {
  const { results } = await searchPlaces(query, 10);
  return results.flatMap(({ name, state, country, countryCode, latitude, longitude }, index) => {
    const place = parsePlace({ name, stateName: state, countryName: country, countryCode, latitude, longitude });
    return place ? { ...place, key: `place_${latitude}_${longitude}_${index}` } : [];
  });
}
