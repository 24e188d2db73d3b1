import type { Address, Coordinates } from '../location';
import table from './places.json';

interface Place extends Coordinates {
  name: string;
  country: string;
}

const places: Place[] = Object.entries(table).flatMap(([country, text]) => {
  const fields = text.split('|');
  return Array.from({ length: fields.length / 3 }, (_, index) => ({
    name: fields[index * 3]!,
    latitude: Number(fields[index * 3 + 1]) / 100,
    longitude: Number(fields[index * 3 + 2]) / 100,
    country,
  }));
});

/** The address of the nearest place that the table knows. */
export function nearestPlace({ latitude, longitude }: Coordinates): Address {
  const narrowing = Math.cos((latitude * Math.PI) / 180);
  let nearest = places[0]!;
  let least = Infinity;
  for (const place of places) {
    const north = place.latitude - latitude;
    const east = Math.abs(place.longitude - longitude);
    const across = Math.min(east, 360 - east) * narrowing;
    const distance = north * north + across * across;
    if (distance < least) {
      least = distance;
      nearest = place;
    }
  }
  return {
    city: nearest.name,
    district: null,
    subregion: null,
    region: null,
    country: countryName(nearest.country),
    isoCountryCode: nearest.country,
    isEnglish: nearest.country !== 'TR',
  };
}

/** In the device's language, as a phone's geocoder names it. */
function countryName(code: string): string {
  // eslint-disable-next-line no-restricted-properties -- Only browsers come here.
  return new Intl.DisplayNames([...navigator.languages, 'en'], { type: 'region' }).of(code) ?? code;
}
