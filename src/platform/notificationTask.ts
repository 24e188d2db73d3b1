import { type NotificationResponse, registerTaskAsync } from 'expo-notifications';
// Not from the whole package, which takes too long to load: `showNotificationsInForeground` runs before the first picture.
import { setNotificationHandler } from 'expo-notifications/build/NotificationsHandler';
import { defineTask } from 'expo-task-manager';
import { isRecord, parseJson } from '@/utils/json';
import { withTimeout } from '@/utils/withTimeout';
import type { NotificationAnswer } from './notifications';
import { whenWritten } from './storage';

const TASK = 'notification-answers';
const PLAN_TASK = 'notification-plan';
/** In minutes, between two runs of `PLAN_TASK`. The phone takes its time beyond them: it comes to about twice a day. */
const PLAN_PAUSE = 8 * 60;

/** A write that takes longer never answers, and a task that never ends costs the later ones their timers. */
const LONGEST_WRITE_MS = 60_000;

/** The phone ends the script soon after the task's promise settles, and a write that still runs then can cost all records. */
function defineStoringTask(name: string, work: (body: { data: unknown }) => Promise<void>): void {
  defineTask(name, async (body) => {
    try {
      await work(body);
    } finally {
      await withTimeout(whenWritten(), LONGEST_WRITE_MS, "A write doesn't end");
    }
  });
}

/** A task gets the notification's data as a text, unlike a listener in the open app. */
function readAnswer(payload: unknown): NotificationAnswer | undefined {
  if (!isRecord(payload) || typeof payload.actionIdentifier !== 'string') return undefined;
  const { date, request } = (payload as unknown as NotificationResponse).notification;
  const { title, body, data, dataString } = request.content as typeof request.content & { dataString?: string };
  const parsed = typeof dataString === 'string' ? parseJson(dataString) : data;
  return {
    actionId: payload.actionIdentifier,
    notification: {
      id: request.identifier,
      title: title ?? '',
      body: body ?? '',
      data: isRecord(parsed) ? parsed : {},
      shownAt: date,
    },
  };
}

/**
 * Takes the answers that the buttons of notifications bring while the app isn't open. The phone then starts the
 * app's script without its screens, and ends it once the promise settles. To be called while the script loads.
 */
export function defineNotificationTask(handle: (answer: NotificationAnswer) => Promise<void>): void {
  defineStoringTask(TASK, async ({ data }) => {
    const answer = readAnswer(data);
    if (answer) await handle(answer);
  });
}

/** Tells the phone of the task; it remembers that over restarts. */
export async function registerNotificationTask(): Promise<void> {
  await registerTaskAsync(TASK);
}

/**
 * Takes what is to be done for the notifications while nobody opens the app: the phone starts the script about twice a
 * day, as for an answer, and whenever it has a network. To be called while the script loads.
 */
export function definePlanTask(handle: () => Promise<void>): void {
  defineStoringTask(PLAN_TASK, handle);
}

/** Tells the phone of the plan's task, too. */
export async function registerPlanTask(): Promise<void> {
  const { registerTaskAsync: register } = await import('expo-background-task');
  await register(PLAN_TASK, { minimumInterval: PLAN_PAUSE });
}

/**
 * What arrives while the app is open shows and sounds as it does otherwise. Until this has been called the phone drops
 * it, so an adhan that is due while the app starts would be lost. To be called while the script loads: however busy the
 * script is afterwards, the phone then waits three seconds at most.
 */
export function showNotificationsInForeground(): void {
  setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  });
}
