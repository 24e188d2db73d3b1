import { i18n } from '@/i18n';
import { setNotificationCategory } from '@/platform/notifications';
import { PRAYER_CATEGORY } from './notificationPlan/types';

export const PRAYER_TRACKING_CATEGORY = 'prayer_tracking_action';
export const MARK_PRAYED = 'MARK_PRAYED';
export const REMIND_LATER = 'REMIND_LATER';

/** The buttons keep the language in which they were registered. */
export async function setupNotificationCategories(): Promise<void> {
  const actions = [
    { id: MARK_PRAYED, title: i18n.t('notifSettings.previewActionPrayed') },
    { id: REMIND_LATER, title: i18n.t('notifSettings.previewActionRemind') },
  ];
  try {
    await setNotificationCategory(PRAYER_CATEGORY, actions);
    await setNotificationCategory(PRAYER_TRACKING_CATEGORY, actions);
  } catch {
    // The notifications then come without buttons.
  }
}
