import { nearestTurn } from './nearestTurn';

it.each([
  [0, -200, 160],
  [-350, -10, -370],
  [-10, -350, 10],
  [50_100, 70, 70],
])('turns on from %d to %d the short way', (turned, degrees, end) => {
  expect(nearestTurn(turned, degrees).end).toBeCloseTo(end);
});
