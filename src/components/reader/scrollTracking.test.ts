import ViewabilityHelper from '@shopify/flash-list/dist/recyclerview/viewability/ViewabilityHelper';
import { createSeenRows, SEEN } from './scrollTracking';

/** Pixels in a point, as on many phones. */
const RATIO = 2.625;
const [SCREEN, ROW] = [1840, 500];
const ROWS = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

test('the verses that show whole are seen, however finely the screen is divided', () => {
  jest.useFakeTimers();
  const join = createSeenRows();
  let seen: number[] = [];
  const rules = SEEN.map((rule, index) => new ViewabilityHelper(rule, (rows) => (seen = join(index, rows))));
  const layoutOf = (row: number) => ({ x: 0, y: (row * ROW) / RATIO, width: 360, height: ROW / RATIO });
  for (let offset = 0; offset < 3000; offset += 40) {
    rules.forEach((rule) => rule.updateViewableItems(false, offset / RATIO, { width: 360, height: SCREEN / RATIO }, layoutOf, ROWS));
    jest.advanceTimersByTime(250);
    expect(seen).toEqual(ROWS.filter((row) => row * ROW >= offset && (row + 1) * ROW <= offset + SCREEN));
  }
  jest.useRealTimers();
});
