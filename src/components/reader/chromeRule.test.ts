import { AT_TOP, followScroll } from './chromeRule';

/** Whether the frame shows after each of the offsets. */
function shownAt(...offsets: number[]) {
  let trace = AT_TOP;
  return offsets.map((offset) => (trace = followScroll(trace, offset)).isShown);
}

test.each([
  ['reading on hides it, but not near the top', [50, 99, 100], [true, true, false]],
  ['going back shows it, once the page has moved enough', [200, 190, 170, 160], [false, false, false, true]],
  ['near the top it shows in any case', [200, 160, 200, 90], [false, true, false, true]],
  ['a small jiggle changes nothing', [200, 210, 200, 210, 200, 250, 240, 250, 240], Array(9).fill(false)],
])('%s', (_, offsets, shown) => {
  expect(shownAt(...offsets)).toEqual(shown);
});

test('where the program scrolls to, the controls stay, and the user begins from there', () => {
  const there = followScroll(AT_TOP, 9000, false);
  expect(there.isShown).toBe(true);
  expect([9020, 9050].map((offset) => followScroll(there, offset).isShown)).toEqual([true, false]);
});
