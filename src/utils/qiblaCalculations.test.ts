import {
  angleDifference,
  calculateQiblaDirection,
  calculateTiltAngle,
  getDirectionLabel,
  getDirectionMessage,
  getInterferenceLevel,
  getTurnDirection,
  haversineDistance,
  lowPassFilterAngle,
} from './qiblaCalculations';

it.each([
  ['a place and itself', [41, 29, 41, 29], 0],
  ['antipodes', [41.0082, 28.9784, -41.0082, -151.0216], 6371 * Math.PI],
  ['Istanbul and Ankara', [41.0082, 28.9784, 39.9334, 32.8597], 350],
  ['two sides of the date line', [0, 179.5, 0, -179.5], 111],
] as const)('measures the way between %s', (_, [a, b, c, d], kilometres) => {
  expect(Math.abs(haversineDistance(a, b, c, d) - kilometres)).toBeLessThan(1);
});

it.each([
  ['Istanbul', 41.0082, 28.9784, 151.6],
  ['Jakarta', -6.2, 106.85, 295.1],
  ['New York', 40.7128, -74.006, 58.5],
  ['Mombasa', -4.05, 39.67, 0.4],
  ['Honolulu', 21.31, -157.86, 336.8],
  ['the Kaaba itself', 21.422487, 39.826206, 0],
])('knows the bearing to the Kaaba from %s', (_, latitude, longitude, bearing) => {
  expect(calculateQiblaDirection(latitude, longitude)).toBeCloseTo(bearing, 0);
});

it.each([
  [350, 10, 'right', 20],
  [10, 350, 'left', 20],
  [0, 180, 'right', 180],
  [359, 1.5, 'aligned', 2.5],
  [0, 3, 'right', 3],
])('sends a phone at %d towards %d the short way', (heading, target, direction, angle) => {
  expect(getTurnDirection(heading, target)).toEqual({ direction, angle });
});

it.each([
  [2.99, 'left', 'You Are Facing the Qibla'],
  [9.99, 'left', 'Almost aligned'],
  [10, 'left', 'Turn slightly left'],
  [89, 'right', 'Turn right'],
  [149, 'right', 'Turn more to the right'],
  [150, 'left', 'Turn around'],
] as const)('tells a user with %d degrees to the %s what to do', (angle, direction, text) => {
  expect(getDirectionMessage(angle, direction).text).toBe(text);
});

it.each([
  [22.4, 'North'],
  [22.5, 'Northeast'],
  [-45, 'Northwest'],
  [359, 'North'],
])('calls %d degrees %s', (bearing, label) => {
  expect(getDirectionLabel(bearing)).toBe(label);
});

it('follows a turn fast and a tremor slowly, also across north', () => {
  expect(lowPassFilterAngle(90, 0, 1).angle).toBeCloseTo(61.7, 1);
  expect(lowPassFilterAngle(1, 0, 1).angle).toBeCloseTo(0.25, 2);
  let filter = lowPassFilterAngle(350, 0, 1);
  for (let step = 0; step < 40; step++) {
    filter = lowPassFilterAngle(10, filter.sin, filter.cos, filter.angle);
    expect(angleDifference(filter.angle, 0)).toBeLessThanOrEqual(10);
  }
  expect(filter.angle).toBeCloseTo(10, 1);
});

it.each([
  [0, 0, 9.81, 0],
  [0, 9.81, 0, 90],
  [5, 0, -5, 45],
])('measures how far a phone is raised: %d, %d, %d', (x, y, z, tilt) => {
  expect(calculateTiltAngle(x, y, z)).toBe(tilt);
});

it.each([
  ['the earth alone in Istanbul', 48, { latitude: 41, longitude: 29 }, 'none'],
  ['a magnet in Istanbul', 90, { latitude: 41, longitude: 29 }, 'severe'],
  ['the earth alone in Perth', 58, { latitude: -31.95, longitude: 115.86 }, 'none'],
  ['a magnet in Perth', 110, { latitude: -31.95, longitude: 115.86 }, 'severe'],
  ['any field before the place is known', 46, null, 'none'],
])('judges %s', (_, field, place, level) => {
  expect(getInterferenceLevel(field, place)).toBe(level);
});
