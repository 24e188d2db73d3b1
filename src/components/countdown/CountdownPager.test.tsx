import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { TestInstance } from 'test-renderer';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { setReduceMotion } from '@/platform/doubles/accessibilitySettings';
import { startLayout } from '@/platform/doubles/direction';
import { felt } from '@/platform/doubles/haptics';
import { storage } from '@/platform/storage';
import { CountdownPager } from './CountdownPager';

const KEY = 'countdown_variant';
const onVariantChange = jest.fn();

const countdown = (left: number) => (
  <CountdownPager
    currentPrayer="İkindi"
    nextPrayer="Akşam"
    nextPrayerTime="18:12"
    previousPrayerTime="15:52"
    hours={Math.floor(left / 3600)}
    minutes={Math.floor(left / 60) % 60}
    seconds={left % 60}
    remainingSeconds={left}
    totalSeconds={8400}
    onVariantChange={onVariantChange}
  />
);
const show = (left = 7920) => render(countdown(left), { wrapper: ThemeProvider });

const marked = async () => (await screen.findByRole('tablist')).props.accessibilityLabel;
/** The pages come to rest so many page widths from the left. */
const restAt = (position: number) => {
  const pages = screen.getByRole('adjustable').children[0] as TestInstance;
  return fireEvent(pages, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x: position * PAGE_WIDTH } } });
};
// How wide one of the pager's pages is drawn in the test's window, which is 750 wide.
const PAGE_WIDTH = 718;

beforeEach(async () => {
  jest.useFakeTimers();
  felt.length = 0;
  onVariantChange.mockClear();
  await storage.removeItem(KEY);
});
afterEach(() => {
  jest.useRealTimers();
  startLayout(false);
  setReduceMotion(false);
});

it.each([
  ['1', 'Page 2 of 2'],
  ['0', 'Page 1 of 2'],
  ['7', 'Page 1 of 2'],
  ['-1', 'Page 1 of 2'],
  ['x', 'Page 1 of 2'],
  [null, 'Page 1 of 2'],
])('begins with the page kept as %j', async (stored, page) => {
  if (stored !== null) await storage.setItem(KEY, stored);
  await show();
  expect(await marked()).toBe(page);
  expect(onVariantChange).toHaveBeenCalledTimes(stored === null ? 0 : 1);
});

it('shows itself though its choice can be neither read nor written', async () => {
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('broken'));
  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('full'));
  await show();
  expect(await marked()).toBe('Page 1 of 2');
  await restAt(1);
  expect(await marked()).toBe('Page 2 of 2');
});

it.each([
  ['left to right', false, 1],
  ['right to left', true, 0],
])('keeps the page swiped to, read %s', async (_, rtl, second) => {
  startLayout(rtl);
  await show();
  await marked();
  await restAt(1 - second);
  expect(felt).toEqual([]);
  await restAt(second);
  await restAt(second);
  expect(await marked()).toBe('Page 2 of 2');
  expect(felt).toEqual(['selection']);
  expect(await storage.getItem(KEY)).toBe('1');
  expect(onVariantChange.mock.calls).toEqual([[1]]);
});

it('counts the seconds of the page in view alone, until the pages move', async () => {
  const seconds = () => screen.getAllByText(/^[0-5]$/, { includeHiddenElements: true }).map(({ children }) => children.join('')).join('');
  const { rerender } = await show(7915);
  await marked();
  // The page out of view draws its figures once there is time.
  expect(seconds()).toHaveLength(6);
  await act(() => jest.advanceTimersByTime(2000));
  const before = seconds();
  await rerender(countdown(7914));
  const [first, second] = [before.slice(0, before.length / 2), before.slice(before.length / 2)];
  expect(seconds()).not.toBe(before);
  expect(seconds().endsWith(second)).toBe(true);
  await fireEvent(screen.getByRole('adjustable').children[0] as TestInstance, 'scrollBeginDrag');
  expect(seconds().endsWith(second)).toBe(false);
  // Until the seconds ran on and the pages moved, both pages showed the same.
  expect(first).toBe(second);
});

it('beats through the last ten seconds, beside the levels of its two pages', async () => {
  const { rerender } = await show(12);
  await marked();
  felt.length = 0;
  for (const left of [11, 10, 4, 3, 1]) await rerender(countdown(left));
  expect(felt).toEqual(['light', 'light', 'medium', 'medium']);
  felt.length = 0;
  await rerender(countdown(0));
  await rerender(countdown(0));
  expect(felt).toEqual(['success', 'success', 'success']);
  felt.length = 0;
  await act(() => setReduceMotion(true));
  for (const left of [9, 8]) await rerender(countdown(left));
  expect(felt).toEqual(['medium', 'medium']);
});
