import { useEffect, useState } from 'react';
import { i18n } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import {
  getNotificationPermission,
  getPushToken,
  isPhysicalDevice,
  onNotificationAnswered,
  requestNotificationPermission,
  scheduleNotification,
} from '@/platform/notifications';
import { generateUUID, getDeviceId } from '@/services/deviceId';
import { CHANNEL_IDS, setupAndroidNotificationChannels } from '@/services/notificationChannels';
import {
  DEFAULT_NOTIFICATION_PREFERENCES,
  getNotificationPreferences,
  type NotificationPreferences,
  PUSH_PROJECT_ID,
  registerPushToken,
  sendTestNotification,
  unregisterPushToken,
  updateNotificationPreferences,
  updatePrayerNotificationPrefs,
} from '@/services/pushRegistration';
import { messageOf } from '@/utils/messageOf';

export { PRAYER_TRACKING_CATEGORY, setupNotificationCategories } from '@/services/notificationCategories';
export { logBatchToHistory, logToHistory } from '@/services/notificationHistory';
export { PRAYER_CATEGORY } from '@/services/notificationPlan/types';

/** Does what the buttons of notifications say, for as long as the app runs. */
export function setupNotificationResponseListener(): { remove: () => void } {
  const remove = onNotificationAnswered((answer) => {
    import('@/services/notificationAnswers').then(({ answerNotification }) => answerNotification(answer)).catch(() => undefined);
  });
  return { remove };
}

interface PushState {
  deviceId: string | null;
  pushToken: string | null;
  isRegistered: boolean;
  isLoading: boolean;
  error: string | null;
  /** What the backend keeps for this device. */
  preferences: NotificationPreferences | null;
}

const UNREGISTERED = { isRegistered: false, pushToken: null, preferences: null };

/** This device's registration with the backend's push service. */
export function useNotifications() {
  const [state, setState] = useState<PushState>({ ...UNREGISTERED, deviceId: null, isLoading: false, error: null });
  const { deviceId, preferences } = state;
  const change = (news: Partial<PushState>) => setState((before) => ({ ...before, ...news }));

  useEffect(() => {
    const load = async () => {
      const id = await getDeviceId();
      change({ deviceId: id });
      const kept = await getNotificationPreferences(id);
      if (kept) change({ preferences: kept, isRegistered: true });
    };
    load().catch(() => undefined);
  }, []);

  const setUp = async () => {
    const isGranted =
      (await getNotificationPermission()) === 'granted' || (await requestNotificationPermission()) === 'granted';
    if (!isGranted) throw new Error(i18n.t('notifSettings.permissionRequired'));
    await setupAndroidNotificationChannels();
    const id = await getDeviceId();
    change({ deviceId: id, pushToken: await register(id).catch(() => null) });
    const kept =
      (await getNotificationPreferences(id)) ?? (await updateNotificationPreferences(id, DEFAULT_NOTIFICATION_PREFERENCES));
    change({ preferences: kept, isRegistered: true, isLoading: false });
  };
  const registerForPushNotifications = async (): Promise<boolean> => {
    change({ isLoading: true, error: null });
    try {
      await setUp();
      return true;
    } catch (error) {
      const message = messageOf(error) || i18n.t('notifSettings.testFailed');
      change({ error: message, isLoading: false });
      return false;
    }
  };

  /** False, with nothing changed, unless the backend has done it. */
  const unregister = async (): Promise<boolean> => {
    const isDone = deviceId !== null && (await unregisterPushToken(deviceId).catch(() => false));
    if (isDone) change(UNREGISTERED);
    return isDone;
  };

  const updatePreferences = async (wanted: NotificationPreferences): Promise<boolean> => {
    const kept = deviceId && (await updateNotificationPreferences(deviceId, wanted).catch(() => null));
    if (kept) change({ preferences: kept });
    return Boolean(kept);
  };

  const updatePrayerPrefs = async (wanted: Partial<NotificationPreferences['prayerNotifications']>): Promise<boolean> => {
    const kept = deviceId && (await updatePrayerNotificationPrefs(deviceId, wanted).catch(() => null));
    if (!kept || !preferences) return false;
    change({ preferences: { ...preferences, prayerNotifications: { ...preferences.prayerNotifications, ...kept } } });
    return true;
  };

  const sendLocalNotification = async (title: string, body: string): Promise<void> => {
    try {
      await scheduleNotification({ id: generateUUID(), title, body, data: {}, channelId: CHANNEL_IDS.PRAYER_REMINDER, sound: true });
    } catch {
      showAlert(i18n.t('common.error'), i18n.t('notifSettings.testFailed'));
    }
  };

  return {
    ...state,
    registerForPushNotifications,
    unregister,
    updatePreferences,
    updatePrayerPrefs,
    sendLocalNotification,
    sendTestPush: async (title: string, body: string): Promise<boolean> =>
      deviceId !== null && (await sendTestNotification(deviceId, title, body).catch(() => false)),
    refreshPreferences: async (): Promise<void> => {
      const kept = deviceId && (await getNotificationPreferences(deviceId));
      if (kept) change({ preferences: kept });
    },
  };
}

export default useNotifications;

async function register(deviceId: string): Promise<string | null> {
  if (!PUSH_PROJECT_ID || !isPhysicalDevice()) return null;
  const token = await getPushToken(PUSH_PROJECT_ID);
  await registerPushToken(deviceId, token, 'android');
  return token;
}
