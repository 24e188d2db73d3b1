import { act, renderHook } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { storage } from '@/platform/storage';
import { DAY_MS } from '@/utils/wallClock';
import { useLateAdhans } from './useLateAdhans';

const settle = () => act(() => jest.advanceTimersByTimeAsync(2000));

beforeEach(() => {
  jest.useFakeTimers({ now: 100 * DAY_MS });
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  Object.assign(phone, { permission: 'granted', isPunctual: false });
});
afterEach(async () => {
  resetNotifications();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

async function open() {
  const { result } = await renderHook(useLateAdhans, { wrapper: AppProviders });
  await settle();
  return result;
}

async function comeBack() {
  await act(async () => leaveApp());
  await act(async () => returnToApp());
  await settle();
}

it('warns where the phone allows notifications, but no alarms, until it does', async () => {
  phone.permission = 'denied';
  const result = await open();
  expect(result.current.showLateWarning).toBe(false);
  phone.permission = 'granted';
  await comeBack();
  expect(result.current.showLateWarning).toBe(true);
  await act(async () => result.current.allowAlarms());
  await settle();
  expect(result.current.showLateWarning).toBe(false);
});

it('leaves the user alone for a week after a "no"', async () => {
  const result = await open();
  await act(async () => result.current.dismissLateWarning());
  await comeBack();
  expect(result.current.showLateWarning).toBe(false);
  jest.setSystemTime(108 * DAY_MS);
  await comeBack();
  expect(result.current.showLateWarning).toBe(true);
});
