import { i18n } from '@/i18n';
import { formatLocationName } from './placeNames';

test.each([
  [undefined, 'çankaya', false, 'Istanbul'],
  ['ankara', 'ÇANKAYA', false, 'Ankara - Çankaya'],
  ['ankara', 'ankara', false, 'Ankara'],
  ['ankara', 'çankaya', true, 'Ankara'],
  ['new york', '', false, 'New York'],
  ['Bernau bei Berlin', '', false, 'Bernau bei Berlin'],
  ['Al-Madinah', undefined, false, 'Al-Madinah'],
])('%s with %s, found by GPS: %s, is "%s"', async (city, district, isGps, name) => {
  await i18n.changeLanguage('en');
  expect(formatLocationName(city, district, isGps)).toBe(name);
});
