import AsyncStorage from '@react-native-async-storage/async-storage';
import type { NotificationAnswer } from './notifications';
import type * as Task from './notificationTask';
import { storage } from './storage';

const mockDefineTask = jest.fn();
jest.mock('expo-task-manager', () => ({ defineTask: mockDefineTask }));
jest.mock('expo-notifications', () => ({}));

const { defineNotificationTask, definePlanTask } = jest.requireActual<typeof Task>('./notificationTask');

it('understands an answer as Android hands it to the closed app, and leaves pushes alone', async () => {
  const handle = jest.fn<Promise<void>, [NotificationAnswer]>(async () => undefined);
  defineNotificationTask(handle);
  const run = mockDefineTask.mock.calls[0][1] as (body: { data: unknown }) => Promise<void>;
  const content = { title: 'Öğle', body: null, data: null, dataString: '{"prayer":"ogle","remindCount":1}' };
  await run({ data: { actionIdentifier: 'MARK_PRAYED', notification: { date: 5, request: { identifier: 'id', trigger: null, content } } } });
  await run({ data: { notification: null, data: { dataString: '{}' } } });
  expect(handle.mock.calls).toEqual([
    [{ actionId: 'MARK_PRAYED', notification: { id: 'id', title: 'Öğle', body: '', data: { prayer: 'ogle', remindCount: 1 }, shownAt: 5 } }],
  ]);
});

it.each([
  ['all is written, for the phone then ends the script', 20_000, 20_000],
  ['a minute is over, where a write never answers', Infinity, 60_000],
])('ends no task before %s', async (_, takes, expected) => {
  jest.useFakeTimers();
  jest.mocked(AsyncStorage.multiSet).mockReturnValueOnce(new Promise((resolve) => takes < Infinity && setTimeout(resolve, takes)));
  definePlanTask(async () => void storage.setItem('key', 'value'));
  const run = mockDefineTask.mock.lastCall![1] as (body: { data: unknown }) => Promise<void>;
  const begun = Date.now();
  let took: number | undefined;
  void run({ data: null }).catch(() => undefined).then(() => (took = Date.now() - begun));
  await jest.advanceTimersByTimeAsync(120_000);
  expect(took).toBe(expected);
  jest.useRealTimers();
});
