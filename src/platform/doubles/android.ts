// The package `expo-notifications` on a phone as strict as Android: with it `platform/notifications` itself runs in a test.

type Given = Record<string, unknown>;

export interface Life {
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
const presenter = (name: string) => (...values: unknown[]) => native('ExpoNotificationPresenter', name, ...values);

export const scheduleNotificationAsync = ({ identifier, content, trigger }: { identifier: string; content: Given; trigger: Given }) =>
  scheduler('scheduleNotificationAsync')(identifier, content, { type: trigger.type, timestamp: trigger.date });
export const getAllScheduledNotificationsAsync = scheduler('getAllScheduledNotificationsAsync');
export const cancelScheduledNotificationAsync = scheduler('cancelScheduledNotificationAsync');
export const cancelAllScheduledNotificationsAsync = scheduler('cancelAllScheduledNotificationsAsync');
export const getPresentedNotificationsAsync = presenter('getPresentedNotificationsAsync');
export const dismissNotificationAsync = presenter('dismissNotificationAsync');

export const getPermissionsAsync = async () => ({ status: 'granted' });
export const getExactAlarmPermissionsAsync = async () => ({ granted: true });
export const getNotificationChannelsAsync = async () => [];
export const setNotificationChannelAsync = async () => undefined;
export const deleteNotificationChannelAsync = async () => undefined;
export const setNotificationCategoryAsync = async () => undefined;
export const SchedulableTriggerInputTypes = { DATE: 'date' };
export const AndroidImportance = {};
export const AndroidAudioUsage = {};
export const AndroidAudioContentType = {};
