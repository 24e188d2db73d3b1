import { i18n } from '@/i18n';
import { canNotify, cancelAllNotifications } from '@/platform/notifications';
import { getDeviceId } from '@/services/deviceId';
import { setupNotificationCategories } from '@/services/notificationCategories';
import { setupAndroidNotificationChannels } from '@/services/notificationChannels';
import { loadNotificationSettings } from '@/services/notificationSettings';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { sendScheduleHeartbeat } from '@/services/pushRegistration';
import { createTaskQueue } from '@/utils/taskQueue';
import { fetchPlanContent } from './content';
import { planWeek } from './planWeek';
import { replacePlan } from './replacePlan';
import { planSpecialDays, specialDaySettings } from './specialDays';
import { readWomenModeEnd } from './womenMode';
import { createZoneClock } from './zoneClock';

export { sendMessage } from './deliver';
export type { NotificationData } from './types';

export interface PlanTimes {
  /** Today and the days after it, of the user's own place. */
  days: readonly PrayerTimesDay[];
  /** The zone that the times are read in; without one, the device's. */
  timezone?: string;
  city?: string;
  eidPrayerTime: string | null;
}

/** Every planning and every cancelling waits here for its turn. */
const inTurn = createTaskQueue();

let times: PlanTimes | null = null;
let running: Promise<void> | undefined;
let hasNews = false;
let lastRunDate = '';
let namedIn = '';

const utcDate = () => new Date().toISOString().slice(0, 10);

/**
 * Plans the coming week anew, by the settings and the prayer times of this moment. To be asked whenever something
 * has changed; resolves when the phone has the new plan. Never rejects.
 */
export async function requestPlan(): Promise<void> {
  if (running) {
    hasNews = true;
    // The run under way may be waiting for the network; "off" doesn't.
    await inTurn(cancelIfOff).catch(() => undefined);
  }
  running ??= (async () => {
    do {
      hasNews = false;
      await run().catch(() => undefined);
    } while (hasNews);
    running = undefined;
  })();
  await running;
}

/** Tells the times to plan from; null while there are none, and then what is planned stays. */
export function planFrom(next: PlanTimes | null): void {
  times = next;
  if (next) void requestPlan();
}

/** To be called on each return to the app: the week goes on with every new day. */
export function planNewDay(): void {
  if (times && !running && utcDate() !== lastRunDate) void requestPlan();
}

/** Nothing that was scheduled comes any more, whatever its kind. */
export const cancelEveryNotification = (): Promise<void> =>
  inTurn(async () => {
    await replacePlan([], { sparesReminders: false });
    await cancelAllNotifications();
  });

/** True if the user wants no notifications: then none is left. */
async function cancelIfOff(): Promise<boolean> {
  const { globalEnabled } = await loadNotificationSettings();
  if (!globalEnabled) await replacePlan([], { sparesReminders: false });
  return !globalEnabled;
}

async function run(): Promise<void> {
  if ((await inTurn(cancelIfOff)) || !times || !(await canNotify())) return;
  const arePrayersPaused = (await readWomenModeEnd()) > Date.now();
  // Before anything is cancelled, so that a slow network leaves no gap in the plan.
  const content = await fetchPlanContent({ ...times, settings: await loadNotificationSettings(), arePrayersPaused });

  await inTurn(async () => {
    if ((await cancelIfOff()) || !times) return;
    const [settings, special, pausedUntil] = await Promise.all([loadNotificationSettings(), specialDaySettings.read(), readWomenModeEnd()]);
    await nameInLanguage();
    const { days, city, timezone, eidPrayerTime } = times;
    const now = Date.now();
    const clock = createZoneClock(timezone);
    await replacePlan([
      ...planWeek({ now, clock, settings, days, city, pausedUntil, ...content }),
      ...planSpecialDays({ now, clock, settings, special, days, eidPrayerTime }),
    ]);
    lastRunDate = utcDate();
    const sound = settings.prayerSoundType === 'notification' ? settings.prayerNotificationSound || 'prayer_time' : settings.selectedSound;
    void getDeviceId().then((deviceId) => sendScheduleHeartbeat(deviceId, sound)).catch(() => undefined);
  });
}

/** Channels and buttons carry texts that the system shows. */
async function nameInLanguage(): Promise<void> {
  const { language } = i18n;
  if (namedIn === language) return;
  try {
    await setupAndroidNotificationChannels();
    await setupNotificationCategories();
    namedIn = language;
  } catch {
    // An adhan under an old name, or with the system's own sound, is better than none.
  }
}
