import { widgetBridgeModule, widgets } from '@/platform/doubles/widgetBridgeModule';
import { reloadWidget, syncTrackingFromWidget } from './widgetBridge';

it('has every widget redrawn, whichever is named', () => {
  const reload = jest.spyOn(widgetBridgeModule, 'reloadAllWidgets');
  reloadWidget('prayers');
  expect(reload.mock.calls).toEqual([[]]);
});

it.each([
  ['{"ogle":', '{"ogle":'],
  ['{"gunes":true}', null],
])('of the ticks %s leaves %s', async (ticks, left) => {
  widgets.ticks = ticks;
  await syncTrackingFromWidget({ date: '2026-03-10', prayer: 'ogle' });
  expect(widgets.ticks).toBe(left);
});
