import { i18n, type Translate } from '@/i18n';

/** Some sources write names in capitals, some in small letters. One that mixes them, as in "Frankfurt am Main", knows how it is written. */
export function toTitleCase(name = ''): string {
  if (name !== name.toLowerCase() && name !== name.toUpperCase()) return name;
  const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();
  return name.split(' ').map(capitalize).join(' ');
}

/** Stands for the city of a position until somebody has named it. */
export const UNNAMED = 'Bilinmeyen';

/** The city's name, if somebody has named it. */
export const namedCity = (city: string | null | undefined): string | undefined => (city && city !== UNNAMED ? city : undefined);

/** "Ankara - Çankaya"; the phone's own position is named by its city alone. */
export function formatLocationName(city = '', district = '', isGps = false, t: Translate = i18n.t): string {
  if (!city) return t('location.defaultCity');
  if (city === UNNAMED) return t('unknown');
  if (isGps || !district || district === city) return toTitleCase(city);
  return `${toTitleCase(city)} - ${toTitleCase(district)}`;
}
