import type { NotificationSettingsRecord } from '@/constants/notificationSettings';
import { i18n } from '@/i18n';
import { canNotify, dismissOldNotifications } from '@/platform/notifications';
import { getDeviceId } from '@/services/deviceId';
import { setupNotificationCategories } from '@/services/notificationCategories';
import { setupAndroidNotificationChannels } from '@/services/notificationChannels';
import { loadNotificationSettings } from '@/services/notificationSettings';
import { fetchPrayerTimesFrom, isSameRequest } from '@/services/prayerTimesLoader';
import { sendScheduleHeartbeat } from '@/services/pushRegistration';
import { isoDate } from '@/utils/isoDate';
import { createTaskQueue } from '@/utils/taskQueue';
import { DAY_MS, HOUR_MS, midnightOf } from '@/utils/wallClock';
import { fetchPlanContent, type PlanContent } from './content';
import { isDamaged, joinTimes, keptTimes, type PlanTimes } from './knownTimes';
import { PLANNED_DAYS, planWeek } from './planWeek';
import { cancelPlan, replacePlan } from './replacePlan';
import { planSpecialDays, specialDaySettings } from './specialDays';
import { readWomenModeEnd } from './womenMode';
import { createZoneClock } from './zoneClock';

export { sendMessage } from './deliver';
export type { PlanTimes } from './knownTimes';
export type { NotificationData } from './types';

/** Every planning and every cancelling waits here for its turn. */
const inTurn = createTaskQueue();

let times: PlanTimes | undefined;
/** The same object once the storage holds it. */
let kept: PlanTimes | undefined;
/** What the backend has told, in the language of that moment. */
let texts: { language?: string; content: PlanContent } = { content: { verses: {} } };
let waiting: Promise<void> | undefined;
/** The day on which the backend was last asked. */
let learnedOn = '';
let namedIn = '';
let heartbeat = '';

keptTimes.subscribe((written) => {
  if (!written) times = kept = undefined;
});

/** Whoever asks before a run has begun shares it; what changes later needs one more. */
function plan(isUnattended = false): Promise<void> {
  waiting ??= inTurn(() => {
    waiting = undefined;
    return run(isUnattended);
  }).catch(() => undefined);
  return waiting;
}

/**
 * Plans the coming week anew, by the settings and the prayer times of this moment. To be asked whenever something
 * has changed; resolves when the phone has the new plan. Never rejects.
 */
export async function requestPlan(): Promise<void> {
  // With what is known: neither an adhan nor "off" waits for the network.
  await plan();
  void learn().then((isNew) => (isNew ? plan() : undefined), () => undefined);
}

/** Tells the user's place and what is known of its times, which may be nothing yet. */
export function planFrom(next: PlanTimes): void {
  times = joinTimes(times, next);
  void requestPlan();
}

/**
 * To be called on each return to the app. The week goes on with every new day; and what a wrong clock has called
 * already is to come once more when the clock is set right.
 */
export function planOnReturn(): void {
  void (learnedOn === isoDate(Date.now()) ? plan() : requestPlan());
}

/** Takes the plan further while nobody opens the app. Never rejects. */
export async function planUnattended(): Promise<void> {
  // All at once: the phone grants little time.
  await keepTimes().then(() => learn(true)).catch(() => undefined);
  await plan(true);
}

/** Nothing that was scheduled comes any more, whatever its kind. */
export const cancelEveryNotification = (): Promise<void> => inTurn(cancelPlan);

/** Joins what this run of the app was told with what earlier ones knew. */
async function keepTimes(): Promise<void> {
  const told = times;
  if (told && told === kept) return;
  const known = told ? await keptTimes.update((stored) => joinTimes(stored, told)) : await keptTimes.read();
  if (known && told === times) times = kept = known;
}

/** Asks the backend for what the plan lacks; tells whether that has brought anything new. */
async function learn(isUnattended = false): Promise<boolean> {
  const settings = await loadNotificationSettings();
  const isPlanned = settings.globalEnabled && (await canNotify());
  // Whom nothing is announced to opens the app without a network, too: the days are for them as well.
  if (!times || (isUnattended && !isPlanned)) return false;
  learnedOn = isoDate(Date.now());
  const days = learnDays(times, isUnattended).catch(() => {
    // The next return to the app asks again.
    learnedOn = '';
    return false;
  });
  const found = await Promise.all([days, isPlanned && learnTexts(times, settings)]);
  return found.includes(true);
}

/** The most that the backend tells at once: they last while it can't be reached. */
const ASKED_DAYS = 31;

async function learnDays({ request, timezone, days, areFormer }: PlanTimes, evenIfKnown: boolean): Promise<boolean> {
  const today = midnightOf(createZoneClock(timezone).wallClockAt(Date.now()));
  // Last night's prayer may come after midnight, and the Hijri date after the last day may make that one a holy day.
  const wanted = Array.from({ length: PLANNED_DAYS + 3 }, (_, index) => isoDate(today + (index - 1) * DAY_MS));
  const isKnown = !areFormer && wanted.every((date) => days.some((day) => day.date === date));
  if (isKnown && !evenIfKnown) return false;
  const reply = await fetchPrayerTimesFrom(wanted[0]!, { ...request, days: ASKED_DAYS });
  // Meanwhile the user may have gone elsewhere.
  if (!times || !isSameRequest(request, times.request)) return false;
  times = joinTimes(times, {
    ...times,
    days: reply.prayerTimes,
    timezone: request.byDeviceClock ? undefined : reply.location.timezone || undefined,
    eidPrayerTime: reply.eidPrayerTime ?? null,
    areFormer: false,
  });
  return true;
}

async function learnTexts({ days, city }: PlanTimes, settings: NotificationSettingsRecord): Promise<boolean> {
  const arePrayersPaused = (await readWomenModeEnd()) > Date.now();
  const { language } = i18n;
  const yesterday = isoDate(Date.now() - DAY_MS);
  const coming = days.filter(({ date }) => date >= yesterday).slice(0, PLANNED_DAYS + 2);
  const found = await fetchPlanContent({ days: coming, city, settings, arePrayersPaused });
  if (language !== i18n.language) return false;
  const known = knownTexts();
  const next: PlanContent = { verses: { ...known.verses, ...found.verses }, dailyVerse: found.dailyVerse ?? known.dailyVerse };
  texts = { language, content: next };
  return JSON.stringify(next) !== JSON.stringify(known);
}

const knownTexts = (): PlanContent => (texts.language === i18n.language ? texts.content : { verses: {} });

/** By then the phone has planned anew, whether somebody opens the app or not. */
const BEFORE_NEXT_MS = 12 * HOUR_MS;

async function run(isUnattended: boolean): Promise<void> {
  const settings = await loadNotificationSettings();
  if (!settings.globalEnabled) await cancelPlan();
  await keepTimes().catch(() => undefined);
  if (!settings.globalEnabled || !(await canNotify())) return;
  // Lost times: what was planned from them still comes, and needs room.
  if (!times) return dismissOldNotifications();
  const [special, pausedUntil] = await Promise.all([specialDaySettings.read(), readWomenModeEnd()]);
  await nameInLanguage();
  const { days, city, timezone, eidPrayerTime } = times;
  const now = Date.now();
  const clock = createZoneClock(timezone);
  const { verses, dailyVerse } = knownTexts();
  const planned = [
    // The switch "Special Days" shows what the holy days go by, and the Friday belongs to them.
    ...planWeek({ now, clock, settings: { ...settings, specialDaysEnabled: special.enabled }, days, city, pausedUntil, verses, dailyVerse }),
    ...planSpecialDays({ now, clock, settings, special, days, eidPrayerTime }),
  ];
  const coming = planned.filter(({ at }) => at < now + BEFORE_NEXT_MS).length;
  const tidying = dismissOldNotifications(coming).catch(() => undefined);
  // After the clock was set back there is more pending than that.
  const until = now + (PLANNED_DAYS + 1) * DAY_MS;
  await replacePlan(planned, { covers: (at, { date }) => !(at > until) && !isDamaged(date, days), isUnattended });
  await tidying;
  const sound = settings.prayerSoundType === 'notification' ? settings.prayerNotificationSound || 'prayer_time' : settings.selectedSound;
  sendHeartbeat(`${isoDate(now)} ${sound}`, sound);
}

/** Once a day, and when the sound has changed. */
function sendHeartbeat(next: string, sound: string): void {
  if (next === heartbeat) return;
  heartbeat = next;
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
