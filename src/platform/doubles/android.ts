// The package `expo-notifications` on a phone as strict as Android: with it `platform/notifications` itself runs in a test.
import type { AndroidImportance as Importance } from 'expo-notifications';

type Given = Record<string, unknown>;

export interface Life {
  /** As the user left them in the system's settings. */
  channels: Record<string, { id: string; importance: Importance; sound: 'default' | 'custom' | null }>;
  /** A new app has no sound until the user allows it. */
  silencesNewApps?: boolean;
  /** All notifications that were due, in their order. Android has dropped those without `isShown`. */
  come: { at: number; type: string; prayer?: string; isShown: boolean; isCutOff?: boolean; isHushed?: boolean }[];
  pending: Record<string, { at: number; content: { data: Given; sound: unknown } }>;
  shown: { id: string; at: number }[];
}

interface Alarms {
  newLife(records: object, clock: number): Life;
  passTime(life: Life, until: number): void;
  notificationModules(life: Life): Record<string, Record<string, (...values: unknown[]) => Promise<unknown>>>;
}
/** The rules of Android that `npm run build` goes by, too, when it lives with the app for months. */
const alarms = jest.requireActual<Alarms>('../../../scripts/lib/phoneAlarms.cjs');

export const phone = { life: alarms.newLife({}, 0) };

export function startLife(clock: number): Life {
  return (phone.life = alarms.newLife({}, clock));
}

/** Lets the phone's clock run on, and whatever is due meanwhile come. */
export const passTime = (until: number) => alarms.passTime(phone.life, until);

const native = (module: string, name: string, ...values: unknown[]) => alarms.notificationModules(phone.life)[module]![name]!(...values);
const scheduler = (name: string) => (...values: unknown[]) => native('ExpoNotificationScheduler', name, ...values);
const channels = (name: string) => (...values: unknown[]) => native('ExpoNotificationChannelManager', name, ...values);
const presenter = (name: string) => (...values: unknown[]) => native('ExpoNotificationPresenter', name, ...values);

export const scheduleNotificationAsync = ({ identifier, content, trigger }: { identifier: string; content: Given; trigger: Given }) =>
  scheduler('scheduleNotificationAsync')(identifier, content, { ...trigger, timestamp: trigger.date });
export const getAllScheduledNotificationsAsync = scheduler('getAllScheduledNotificationsAsync');
export const cancelScheduledNotificationAsync = scheduler('cancelScheduledNotificationAsync');
export const cancelAllScheduledNotificationsAsync = scheduler('cancelAllScheduledNotificationsAsync');
export const getPresentedNotificationsAsync = presenter('getPresentedNotificationsAsync');
export const dismissNotificationAsync = presenter('dismissNotificationAsync');

export const getPermissionsAsync = async () => ({ status: 'granted' });
export const requestPermissionsAsync = jest.fn();
export const getExactAlarmPermissionsAsync = async () => ({ granted: true });
export const getNotificationChannelsAsync = channels('getNotificationChannelsAsync');
export const setNotificationChannelAsync = channels('setNotificationChannelAsync');
export const deleteNotificationChannelAsync = channels('deleteNotificationChannelAsync');
export const setNotificationCategoryAsync = async () => undefined;
export const SchedulableTriggerInputTypes = { DATE: 'date' };
export const { AndroidImportance } = jest.requireActual<{ AndroidImportance: typeof Importance }>('expo-notifications/build/NotificationChannelManager.types');
export const AndroidAudioUsage = {};
export const AndroidAudioContentType = {};
