import { isDevice } from 'expo-device';
import {
  AndroidAudioContentType,
  AndroidAudioUsage,
  AndroidImportance,
  deleteNotificationChannelAsync,
  getExpoPushTokenAsync,
  getNotificationChannelsAsync,
  getPermissionsAsync,
  requestPermissionsAsync,
  setNotificationCategoryAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications';
import { Platform } from 'react-native';

export type NotificationPermission = 'granted' | 'denied' | 'undetermined';

/** What decides on Android how the notifications posted to it alert. Only the name can change once it exists. */
export interface NotificationChannel {
  id: string;
  /** Shown in the system's settings. */
  name: string;
  importance: 'default' | 'high' | 'max';
  /** A sound resource without its extension; without one the system's own sound plays. */
  sound?: string;
  /** Milliseconds: pause, vibrate, pause, vibrate… */
  vibrationPattern?: number[];
  /** Heard at the volume of alarms. */
  alarm?: boolean;
  lightColor?: string;
}

/** A button below a notification. It answers without opening the app. */
export interface NotificationAction {
  id: string;
  title: string;
}

const IMPORTANCE = { default: AndroidImportance.DEFAULT, high: AndroidImportance.HIGH, max: AndroidImportance.MAX };

/** Before Android 13 every app may notify without asking. */
export function mustAskToNotify(): boolean {
  return Number(Platform.Version) >= 33;
}

/** From Android 13 on "denied" also before anybody has been asked. */
export async function getNotificationPermission(): Promise<NotificationPermission> {
  return (await getPermissionsAsync()).status;
}

/** Shows the system's question, unless it has been answered for good. */
export async function requestNotificationPermission(): Promise<NotificationPermission> {
  return (await requestPermissionsAsync()).status;
}

/** An emulator gets no push messages. */
export function isPhysicalDevice(): boolean {
  return isDevice;
}

/** The address that the push service knows this device by. */
export async function getPushToken(projectId: string): Promise<string> {
  return (await getExpoPushTokenAsync({ projectId })).data;
}

/** What arrives while the app is open shows and sounds as it does otherwise. */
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

/** Gives the notifications of a category their buttons. */
export async function setNotificationCategory(id: string, actions: readonly NotificationAction[]): Promise<void> {
  await setNotificationCategoryAsync(
    id,
    actions.map((action) => ({
      identifier: action.id,
      buttonTitle: action.title,
      options: { opensAppToForeground: false },
    })),
  );
}

/** Creates the channel, or renames the one that has its id. */
export async function setNotificationChannel(channel: NotificationChannel): Promise<void> {
  const { id, name, importance, sound, vibrationPattern, alarm, lightColor } = channel;
  // A key without a value would count as "no sound" or "no vibration": what isn't set must be left out.
  await setNotificationChannelAsync(id, {
    name,
    importance: IMPORTANCE[importance],
    ...(sound ? { sound } : undefined),
    ...(vibrationPattern ? { vibrationPattern } : undefined),
    ...(lightColor ? { enableLights: true, lightColor } : undefined),
    ...(alarm
      ? {
          audioAttributes: {
            usage: AndroidAudioUsage.ALARM,
            contentType: AndroidAudioContentType.SONIFICATION,
            flags: { enforceAudibility: false, requestHardwareAudioVideoSynchronization: false },
          },
        }
      : undefined),
  });
}

export async function deleteNotificationChannel(id: string): Promise<void> {
  await deleteNotificationChannelAsync(id);
}

export async function getNotificationChannelIds(): Promise<string[]> {
  return (await getNotificationChannelsAsync()).map(({ id }) => id);
}
