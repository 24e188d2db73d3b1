/*
 * Feeds the hook notifications and lost-adhan signals under a fake clock that starts on day 100.
 * The dismissal is kept in storage and the lost-adhan state in a shared store, so both are put
 * back after use.
 */
import { act, renderHook } from '@testing-library/react-native';
import { showToApp } from '@/platform/doubles/notifications';
import type { NotificationPayload } from '@/platform/notifications';
import { storage } from '@/platform/storage';
import { hasLostAdhan } from '@/services/notificationPlan/lostAdhans';
import { useBatteryOptimizationCheck } from './useBatteryOptimizationCheck';

const DAY_MS = 86_400_000;

beforeEach(() => jest.useFakeTimers({ now: 100 * DAY_MS }));
afterEach(async () => {
  await storage.removeItem('@battery_opt_warning_dismissed');
  jest.useRealTimers();
});

const arrive = (data: NotificationPayload) =>
  act(async () => {
    showToApp({ id: '', title: '', body: '', data, shownAt: Date.now() });
    await jest.advanceTimersByTimeAsync(0);
  });
const adhan = (lateMs: number) => arrive({ type: 'prayer_time', scheduledAt: Date.now() - lateMs });

it('warns of an adhan that comes more than three minutes late, and of nothing else', async () => {
  const { result } = await renderHook(useBatteryOptimizationCheck);
  // Exactly three minutes is still on time: the limit has to be exceeded, as the 181 seconds
  // further down do.
  await adhan(180_000);
  // Scheduled at 0, this is 100 days late, but a reminder is no adhan. The next one is an adhan
  // without a time to measure by.
  await arrive({ type: 'prayer_reminder', scheduledAt: 0 });
  await arrive({ type: 'prayer_time' });
  expect(result.current.showBatteryWarning).toBe(false);
  await adhan(181_000);
  expect(result.current.showBatteryWarning).toBe(true);
});

it('warns of an adhan that the phone has dropped', async () => {
  const { result } = await renderHook(useBatteryOptimizationCheck);
  expect(result.current.showBatteryWarning).toBe(false);
  await act(async () => hasLostAdhan.setState(true));
  expect(result.current.showBatteryWarning).toBe(true);
  await act(async () => hasLostAdhan.setState(false));
});

// The "no" falls on day 100. Day 106 is within the week and stays quiet, day 108 is past it. On
// day 50 the "no" lies in the future, which mustn't silence the warning until then.
it.each([
  ['for a week', 108],
  ['not for years, if the clock was ahead by as much', 50],
])('leaves the user alone after a "no" %s', async (_, day) => {
  const first = await renderHook(useBatteryOptimizationCheck);
  await adhan(200_000);
  await act(() => first.result.current.dismissWarning());
  // A newly mounted hook hasn't warned yet, so only the stored "no" can keep it quiet.
  const { result } = await renderHook(useBatteryOptimizationCheck);
  jest.setSystemTime(106 * DAY_MS);
  await adhan(200_000);
  expect(result.current.showBatteryWarning).toBe(false);
  jest.setSystemTime(day * DAY_MS);
  await adhan(200_000);
  expect(result.current.showBatteryWarning).toBe(true);
});
