import { computeGeodesicPoints } from './geodesic';

it('goes the shortest way over the earth', () => {
  const line = computeGeodesicPoints(41.0082, 28.9784, 21.422487, 39.826206, 60);
  expect(line).toHaveLength(61);
  expect(line[0]?.latitude).toBeCloseTo(41.0082);
  expect(line[30]?.latitude).toBeCloseTo(31.3, 1);
  expect(line[30]?.longitude).toBeCloseTo(35, 1);
  expect(line[60]?.longitude).toBeCloseTo(39.826206);
});

it('is just its two ends where they hardly lie apart', () => {
  expect(computeGeodesicPoints(21.42, 39.82, 21.421, 39.82, 80)).toHaveLength(2);
});
