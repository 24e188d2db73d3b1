import { getDeltaForDistance } from './mosqueFinder';

it('the map widens only beyond each step of distance', () => {
  expect([2000, 2001, 5001, 20_000, 20_001].map((metres) => getDeltaForDistance(metres).latitudeDelta)).toEqual([0.02, 0.035, 0.07, 0.15, 0.3]);
});
