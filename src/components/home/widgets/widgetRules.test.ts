import { storage } from '@/platform/storage';
import { getMoonPhase } from '@/utils/moonPhase';
import { formatRemainingText, getNextTwoPrayers } from './prayerDisplay';
import { activeBarAt, getUrgencyLevel } from './timeSlider';
import { dropIndex, loadWidgetOrder, saveWidgetOrder, sortWidgetsByOrder, type WidgetListItem } from './widgetOrder';

it.each([
  ['İkindi', "İKİNDİ'YE KALAN"],
  ['Maghrib', "MAGHRIB'E KALAN"],
  ['Dhuhr', "DHUHR'A KALAN"],
])('writes the time left until %s as %s', (name, text) => {
  expect(formatRemainingText(name)).toBe(text);
});

it('goes on to the next morning after the night prayer', () => {
  expect(getNextTwoPrayers('yatsi', { imsak: '05:40' }).map(({ key, time }) => [key, time])).toEqual([['imsak', '05:40'], ['gunes', '']]);
});

it.each([
  [-3, 1, 0],
  [6, 6, 40],
  [8, 8, 50],
  [14, 14, 100],
  [27, 27, 19],
  [31, 30, 0],
])('lights the moon of day %d as on day %d, by %d per cent', (hijriDay, day, percentage) => {
  expect(getMoonPhase(hijriDay)).toMatchObject({ day, percentage });
});

it.each([
  [60, 'normal'], [59.9, 'warning'], [30, 'warning'], [15, 'urgent'], [14.9, 'critical'], [0, 'critical'], [-1, 'normal'], [NaN, 'normal'],
])('with %d minutes left it is %s', (minutes, level) => {
  expect(getUrgencyLevel(minutes).level).toBe(level);
});

it('finds the bar of a moment, at both ends too', () => {
  expect([-5, 0, 5.5, 5.6, 100, 140].map(activeBarAt)).toEqual([0, 0, 0, 1, 17, 17]);
});

it('drops a widget where it was dragged, and keeps the order over a restart', async () => {
  expect([100, -100, -101, 300, 5000, -5000].map((distance) => dropIndex(1, distance, 200, 4))).toEqual([2, 1, 0, 3, 3, 0]);

  const widgets = ['a', 'b', 'c', 'd'].map((id) => ({ id }) as WidgetListItem);
  expect(sortWidgetsByOrder(widgets, await loadWidgetOrder())).toBe(widgets);
  await saveWidgetOrder(['gone', 'd', 'b']);
  expect(sortWidgetsByOrder(widgets, await loadWidgetOrder()).map(({ id }) => id)).toEqual(['d', 'b', 'a', 'c']);
  await storage.setItem('@kestrun_widget_order', '{"no":"list"}');
  expect(await loadWidgetOrder()).toBeNull();
});
