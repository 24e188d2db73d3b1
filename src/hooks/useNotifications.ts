import { i18n } from '@/i18n';
import { setNotificationCategory, showNotificationsInForeground } from '@/platform/notifications';

export const PRAYER_CATEGORY = 'prayer_action';
export const PRAYER_TRACKING_CATEGORY = 'prayer_tracking_action';

showNotificationsInForeground();

/** The buttons keep the language in which they were registered. */
export async function setupNotificationCategories(): Promise<void> {
  const actions = [
    { id: 'MARK_PRAYED', title: i18n.t('notifSettings.previewActionPrayed') },
    { id: 'REMIND_LATER', title: i18n.t('notifSettings.previewActionRemind') },
  ];
  try {
    await setNotificationCategory(PRAYER_CATEGORY, actions);
    await setNotificationCategory(PRAYER_TRACKING_CATEGORY, actions);
  } catch {
    // The notifications then come without buttons.
  }
}

/** No notification asks anything yet, so there is nothing to listen for. */
export function setupNotificationResponseListener(): { remove: () => void } {
  return { remove: () => undefined };
}
