import { regionAround, unwrapped } from './regions';

const at = (latitude: number, longitude: number) => ({ latitude, longitude });

it.each([
  ['within a continent', [at(41, 29), at(21.4, 39.8)], [29, 39.8]],
  ['across the date line to the west', [at(21, -158), at(40, -179), at(50, 175), at(21, 40)], [-158, -179, -185, -320]],
  ['across the date line to the east', [at(-17, 178), at(-10, -170)], [178, 190]],
])('draws a line %s in one piece', (_, line, longitudes) => {
  expect(unwrapped(line).map(({ longitude }) => longitude)).toEqual(longitudes);
});

it('looks at the near side of the earth when a line crosses the date line', () => {
  const region = regionAround([at(-17, 178), at(-10, -170)]);
  expect(region.longitude).toBeCloseTo(-176);
  expect(region.longitudeDelta).toBeCloseTo(15.6);
});

it('spans half a degree at least and the earth at most', () => {
  expect(regionAround([at(21.4, 39.8), at(21.4, 39.8)])).toMatchObject({ latitudeDelta: 0.5, longitudeDelta: 0.5 });
  expect(regionAround([at(0, -150), at(0, -20), at(0, 100), at(0, 170)]).longitudeDelta).toBe(360);
});
