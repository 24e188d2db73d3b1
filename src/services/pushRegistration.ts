import { API_URL, type ApiEnvelope, fetchWithTimeout } from './apiClient';

/** This project's identifier at the push service. A build without one gets no push messages. */
export const PUSH_PROJECT_ID = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ?? '';

interface PushTokenRegistration {
  deviceId: string;
  pushToken: string;
  platform: string;
  timezone: string;
  latitude: number;
  longitude: number;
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
    timezone: timezone || Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC',
    latitude: latitude ?? 0,
    longitude: longitude ?? 0,
  }).finally(() => {
    underWay = undefined;
  });
  return underWay;
}

async function register(registration: PushTokenRegistration): Promise<unknown> {
  const response = await fetchWithTimeout(`${API_URL}/notifications/register`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-Device-Id': registration.deviceId },
    body: JSON.stringify(registration),
  });
  const { success, data, error } = (await response.json()) as ApiEnvelope;
  if (!success) throw new Error(error?.message || 'Token kaydedilemedi');
  last = { token: registration.pushToken, at: Date.now(), data };
  return data;
}
