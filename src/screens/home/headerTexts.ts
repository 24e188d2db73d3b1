import type { LocationSource, UserLocation } from '@/contexts/LocationContext';
import type { Translate, TranslationKey } from '@/i18n';

/** The longest title that still shows a city with its district. */
const JOINED_LENGTH = 12;

/** The city, with its district or province where there is room for both; empty for an unknown place. */
export function cityTitle(place: Pick<UserLocation, 'city' | 'district'> | null, source: LocationSource | null): string {
  if (!place?.city) return '';
  const city = toTitleCase(place.city);
  if (source === 'gps' || !place.district || place.district === place.city) return city;
  const joined = `${city} - ${toTitleCase(place.district)}`;
  return joined.length > JOINED_LENGTH ? city : joined;
}

/** Some sources write names in capitals, some in small letters. One that mixes them knows how it is written. */
function toTitleCase(name: string): string {
  const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();
  return name
    .split(' ')
    .map((word) => (word === word.toLowerCase() || word === word.toUpperCase() ? capitalize(word) : word))
    .join(' ');
}

const HIJRI_MONTHS = [
  'Muharrem',
  'Safer',
  'Rebiülevvel',
  'Rebiülahir',
  'Cemaziyelevvel',
  'Cemaziyelahir',
  'Recep',
  'Şaban',
  'Ramazan',
  'Şevval',
  'Zilkade',
  'Zilhicce',
];

/** The backend writes Hijri dates in Turkish, whatever the language: "20 Ramazan 1447". */
export function hijriDateText(date: string, t: Translate): string {
  const month = HIJRI_MONTHS.findIndex((name) => date.includes(name)) + 1;
  return month > 0 ? date.replace(HIJRI_MONTHS[month - 1]!, t(`hijriMonths.${month}` as TranslationKey)) : date;
}
