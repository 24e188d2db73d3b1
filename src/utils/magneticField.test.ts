import { getMagneticDeclination } from './qiblaCalculations';

it.each([
  ['Istanbul', 41.01, 28.98, 6.3],
  ['New York', 40.71, -74.01, -12.6],
  ['Jakarta', -6.2, 106.85, 0.5],
])('knows how far magnetic north lies from true north in %s', (_, latitude, longitude, degrees) => {
  jest.useFakeTimers({ now: new Date('2026-07-01') });
  expect(getMagneticDeclination(latitude, longitude)).toBeCloseTo(degrees, 0);
});
