import { canNotify, requestNotificationPermission } from '@/platform/notifications';
import { requestPlan } from '../notificationPlan';
import { loadNotificationSettings } from '../notificationSettings';

/**
 * Asks for the permission to notify on a phone that was set up from another one: its user doesn't see the first run again,
 * which would ask, and there would be no adhan any more.
 */
export async function askToNotifyAgain(): Promise<void> {
  if (!(await loadNotificationSettings()).globalEnabled || (await canNotify())) return;
  if ((await requestNotificationPermission()) === 'granted') await requestPlan();
}
