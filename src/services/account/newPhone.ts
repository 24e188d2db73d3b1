import { canNotify, requestNotificationPermission } from '@/platform/notifications';
import { requestPlan } from '../notificationPlan';
import { loadNotificationSettings } from '../notificationSettings';

/**
 * On a phone that was set up from another: the first run, which asks for it, lies behind its user, yet the new phone may
 * not have allowed any notification. Without a word there would be no adhan any more.
 */
export async function askToNotifyAgain(): Promise<void> {
  if (!(await loadNotificationSettings()).globalEnabled || (await canNotify())) return;
  if ((await requestNotificationPermission()) === 'granted') await requestPlan();
}
