import { i18n } from '@/i18n';
import { canNotify, dismissOldNotifications } from '@/platform/notifications';
import { getDeviceId } from '@/services/deviceId';
import { setupNotificationCategories } from '@/services/notificationCategories';
import { setupAndroidNotificationChannels } from '@/services/notificationChannels';
import { loadNotificationSettings } from '@/services/notificationSettings';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { sendScheduleHeartbeat } from '@/services/pushRegistration';
import { isoDate } from '@/utils/isoDate';
import { createTaskQueue } from '@/utils/taskQueue';
import { deviceZone } from '@/utils/wallClock';
import { fetchPlanContent, type PlanContent } from './content';
import { planWeek } from './planWeek';
import { cancelPlan, hasPlan, replacePlan } from './replacePlan';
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

let times: PlanTimes | undefined;
/** False once the user has another place or method, whose times aren't known yet. */
let areCurrent = false;
/** What the backend has told, in the language of that moment. */
let texts: { language?: string; content: PlanContent } = { content: { verses: {} } };
let waiting: Promise<void> | undefined;
/** The day and the phone's zone at the last run that planned; empty when it couldn't. */
let plannedOn = '';
let namedIn = '';

const dayAndZone = () => `${isoDate(Date.now())} ${deviceZone()}`;

/** Whoever asks before a run has begun shares it; what changes later needs one more. */
function plan(): Promise<void> {
  waiting ??= inTurn(() => {
    waiting = undefined;
    return run();
  }).catch(() => undefined);
  return waiting;
}

/**
 * Plans the coming week anew, by the settings and the prayer times of this moment. To be asked whenever something
 * has changed; resolves when the phone has the new plan. Never rejects.
 */
export async function requestPlan(): Promise<void> {
  // With the texts that are known: neither an adhan nor "off" waits for the network.
  await plan();
  void learnTexts().then((isNew) => (isNew ? plan() : undefined), () => undefined);
}

/** Tells the times to plan from; null while there are none, and then what is planned stays, by the settings as they are. */
export function planFrom(next: PlanTimes | null): void {
  areCurrent = next !== null;
  if (!next) return;
  times = next;
  void requestPlan();
}

/** To be called on each return to the app: the week goes on with every new day, and by the clock of another country. */
export function planNewDay(): void {
  if (times && !waiting && dayAndZone() !== plannedOn) void requestPlan();
}

/** Nothing that was scheduled comes any more, whatever its kind. */
export const cancelEveryNotification = (): Promise<void> => inTurn(cancelPlan);

/** Asks the backend for what the plan may say; tells whether that is new. */
async function learnTexts(): Promise<boolean> {
  const settings = await loadNotificationSettings();
  if (!times || !settings.globalEnabled || !(await canNotify())) return false;
  const arePrayersPaused = (await readWomenModeEnd()) > Date.now();
  const { language } = i18n;
  const found = await fetchPlanContent({ ...times, settings, arePrayersPaused });
  if (language !== i18n.language) return false;
  const known = knownTexts();
  const next: PlanContent = { verses: { ...known.verses, ...found.verses }, dailyVerse: found.dailyVerse ?? known.dailyVerse };
  texts = { language, content: next };
  return JSON.stringify(next) !== JSON.stringify(known);
}

const knownTexts = (): PlanContent => (texts.language === i18n.language ? texts.content : { verses: {} });

async function run(): Promise<void> {
  plannedOn = '';
  const settings = await loadNotificationSettings();
  if (!settings.globalEnabled) return cancelPlan();
  if (!times || !(await canNotify())) return;
  // What "off" has taken away doesn't come back for a former place.
  if (!areCurrent && !(await hasPlan())) return;
  void dismissOldNotifications().catch(() => undefined);
  const [special, pausedUntil] = await Promise.all([specialDaySettings.read(), readWomenModeEnd()]);
  await nameInLanguage();
  const { days, city, timezone, eidPrayerTime } = times;
  const now = Date.now();
  const clock = createZoneClock(timezone);
  const { verses, dailyVerse } = knownTexts();
  await replacePlan([
    ...planWeek({ now, clock, settings, days, city, pausedUntil, verses, dailyVerse }),
    ...planSpecialDays({ now, clock, settings, special, days, eidPrayerTime }),
  ]);
  plannedOn = dayAndZone();
  const sound = settings.prayerSoundType === 'notification' ? settings.prayerNotificationSound || 'prayer_time' : settings.selectedSound;
  void getDeviceId().then((deviceId) => sendScheduleHeartbeat(deviceId, sound)).catch(() => undefined);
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
