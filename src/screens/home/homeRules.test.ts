import { cityTitle } from './headerTexts';

test.each([
  ['fatih', 'istanbul', 'manual', 'Fatih'],
  ['FATIH', 'ank', 'manual', 'Fatih - Ank'],
  ['FATIH', 'ank', 'gps', 'Fatih'],
  ['İzmir', 'İzmir', 'manual', 'İzmir'],
  ['New York City', 'New York', 'manual', 'New York City'],
  ['Al-Madinah', undefined, 'manual', 'Al-Madinah'],
  ['', undefined, 'manual', ''],
] as const)('"%s" in "%s", found by %s, is titled "%s"', (city, district, source, title) => {
  expect(cityTitle({ city, district }, source)).toBe(title);
});
