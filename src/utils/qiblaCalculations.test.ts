import { haversineDistance } from './qiblaCalculations';

it.each([
  ['a place and itself', [41, 29, 41, 29], 0],
  ['antipodes', [41.0082, 28.9784, -41.0082, -151.0216], 6371 * Math.PI],
  ['Istanbul and Ankara', [41.0082, 28.9784, 39.9334, 32.8597], 350],
  ['two sides of the date line', [0, 179.5, 0, -179.5], 111],
] as const)('measures the way between %s', (_, [a, b, c, d], kilometres) => {
  expect(Math.abs(haversineDistance(a, b, c, d) - kilometres)).toBeLessThan(1);
});
