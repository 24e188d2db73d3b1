import { getNotificationPermission, getPushToken } from '@/platform/notifications';
import type { PrayerKey } from '@/utils/prayerNames';
import { wait } from '@/utils/wait';
import { deviceZone } from '@/utils/wallClock';
import { API_URL, type ApiEnvelope, fetchWithTimeout } from './apiClient';

export { APP_VERSION, getStoreUrl } from '@/constants/appInfo';

/** This project's identifier at the push service. A build without one gets no push messages. */
export const PUSH_PROJECT_ID = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ?? '';

/** What the backend may send to a device. The app's own notifications follow its settings instead. */
export interface NotificationPreferences {
  prayerNotifications: { enabled: boolean; beforeMinutes: number; prayers: Record<PrayerKey, boolean> };
  dailyContentNotifications: {
    enabled: boolean;
    /** HH:MM */
    time: string;
    types: Record<'verse' | 'hadith' | 'dua' | 'esma', boolean>;
  };
  ramadanNotifications: {
    enabled: boolean;
    sahurReminder: boolean;
    sahurMinutesBefore: number;
    iftarReminder: boolean;
    iftarMinutesBefore: number;
  };
  soundEnabled: boolean;
  vibrationEnabled: boolean;
}

export const DEFAULT_NOTIFICATION_PREFERENCES: Readonly<NotificationPreferences> = {
  prayerNotifications: {
    enabled: true,
    beforeMinutes: 30,
    prayers: { imsak: true, gunes: false, ogle: true, ikindi: true, aksam: true, yatsi: true },
  },
  dailyContentNotifications: { enabled: false, time: '08:00', types: { verse: true, hadith: true, dua: true, esma: true } },
  ramadanNotifications: { enabled: false, sahurReminder: false, sahurMinutesBefore: 30, iftarReminder: false, iftarMinutesBefore: 15 },
  soundEnabled: true,
  vibrationEnabled: true,
};

interface PushTokenRegistration {
  deviceId: string;
  pushToken: string;
  platform: string;
  timezone: string;
  latitude: number;
  longitude: number;
}

const LONGEST_MS = 30_000;

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** These requests speak for the device: whoever is signed in, and in whatever language, plays no part. */
function send(deviceId: string, method: Method, path: string, body?: object): Promise<Response> {
  return fetchWithTimeout(
    `${API_URL}/notifications${path}`,
    {
      method,
      headers: { 'X-Device-Id': deviceId, ...(body ? { 'Content-Type': 'application/json' } : undefined) },
      ...(body ? { body: JSON.stringify(body) } : undefined),
    },
    LONGEST_MS,
  );
}

/** The reply's data, or null where the backend refuses. Rejects when it can't be reached or understood. */
async function ask<T>(deviceId: string, method: Method, path: string, body?: object): Promise<T | null> {
  const { success, data } = (await (await send(deviceId, method, path, body)).json()) as ApiEnvelope<T>;
  return (success && data) || null;
}

/** Several parts of the app register the token when it becomes known; the backend needs to hear it once. */
const REPEAT_MS = 5000;

let last: { token: string; at: number; data: unknown } | undefined;
let underWay: Promise<unknown> | undefined;

/** Tells the backend where to send this device's push messages. */
export function registerPushToken(
  deviceId: string,
  pushToken: string,
  platform: string,
  timezone?: string,
  latitude?: number,
  longitude?: number,
): Promise<unknown> {
  if (last?.token === pushToken && Date.now() - last.at < REPEAT_MS) return Promise.resolve(last.data);
  underWay ??= register({
    deviceId,
    pushToken,
    platform,
    timezone: timezone || deviceZone(),
    latitude: latitude ?? 0,
    longitude: longitude ?? 0,
  }).finally(() => {
    underWay = undefined;
  });
  return underWay;
}

async function register(registration: PushTokenRegistration): Promise<unknown> {
  const response = await send(registration.deviceId, 'POST', '/register', registration);
  const { success, data, error } = (await response.json()) as ApiEnvelope;
  if (!success) throw new Error(error?.message || 'Token kaydedilemedi');
  last = { token: registration.pushToken, at: Date.now(), data };
  return data;
}

/** Registers the token that the push service gives now. Never asks the user, never rejects. */
export async function refreshPushToken(deviceId: string, latitude?: number, longitude?: number): Promise<unknown> {
  try {
    if (!PUSH_PROJECT_ID || (await getNotificationPermission()) !== 'granted') return null;
    const token = await getPushToken(PUSH_PROJECT_ID);
    return token ? await registerPushToken(deviceId, token, 'android', undefined, latitude, longitude) : null;
  } catch {
    return null;
  }
}

/** Whether the backend has forgotten the device's token. */
export async function unregisterPushToken(deviceId: string): Promise<boolean> {
  const { success } = (await (await send(deviceId, 'DELETE', `/unregister/${deviceId}`)).json()) as ApiEnvelope;
  return success === true;
}

export const getTokenInfo = (deviceId: string) => ask<unknown>(deviceId, 'GET', `/token/${deviceId}`).catch(() => null);

export const getNotificationStats = (deviceId: string) => ask<unknown>(deviceId, 'GET', '/stats').catch(() => null);

export const getNotificationPreferences = (deviceId: string) =>
  ask<NotificationPreferences>(deviceId, 'GET', `/preferences/${deviceId}`).catch(() => null);

export const updateNotificationPreferences = (deviceId: string, preferences: NotificationPreferences) =>
  ask<NotificationPreferences>(deviceId, 'PUT', `/preferences/${deviceId}`, preferences);

function updatePart<Name extends keyof NotificationPreferences>(path: string) {
  return (deviceId: string, changes: Partial<NotificationPreferences[Name]>) =>
    ask<NotificationPreferences[Name]>(deviceId, 'PATCH', `/preferences/${deviceId}/${path}`, changes as object);
}

export const updatePrayerNotificationPrefs = updatePart<'prayerNotifications'>('prayer');
export const updateDailyContentPrefs = updatePart<'dailyContentNotifications'>('daily');
export const updateRamadanPrefs = updatePart<'ramadanNotifications'>('ramadan');

/** Asks the backend for a push message to this device; tells whether it was sent. */
export async function sendTestNotification(deviceId: string, title: string, body: string, data?: object): Promise<boolean> {
  const { success } = (await (await send(deviceId, 'POST', '/send', { deviceId, title, body, data })).json()) as ApiEnvelope;
  return success === true;
}

const HEARTBEAT_PAUSES_MS = [2000, 5000];

/** Tells the backend that this device has planned its notifications, and their sound. Resolves to whether it answered; never rejects. */
export async function sendScheduleHeartbeat(deviceId: string, selectedSound?: string): Promise<boolean> {
  for (const pause of [...HEARTBEAT_PAUSES_MS, 0]) {
    const status = await send(deviceId, 'PATCH', '/heartbeat', { selectedSound }).then(
      (response) => response.status,
      () => 500,
    );
    // Below 500 the backend has taken it, or would refuse it again.
    if (status < 500) return true;
    if (pause) await wait(pause);
  }
  return false;
}
