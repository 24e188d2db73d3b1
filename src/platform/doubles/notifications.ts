import type { NotificationAction, NotificationChannel, NotificationPermission } from '../notifications';

/** The phone as a test wants it: change its fields, and `resetNotifications` afterwards. */
export const phone = {
  mustAsk: true,
  physical: true,
  permission: 'undetermined' as NotificationPermission,
  /** What the user answers when asked; a promise lets them think. */
  answer: 'granted' as NotificationPermission | Promise<NotificationPermission>,
  timesAsked: 0,
  channels: new Map<string, NotificationChannel>(),
  categories: new Map<string, readonly NotificationAction[]>(),
};

const original = { ...phone };

export function resetNotifications(): void {
  Object.assign(phone, original, { channels: new Map(), categories: new Map() });
}

export const mustAskToNotify = () => phone.mustAsk;
export const isPhysicalDevice = () => phone.physical;
export const getNotificationPermission = async () => phone.permission;

export async function requestNotificationPermission(): Promise<NotificationPermission> {
  phone.timesAsked++;
  phone.permission = await phone.answer;
  return phone.permission;
}

export const getPushToken = async (projectId: string) => `PushToken[${projectId}]`;
export const showNotificationsInForeground = () => {};

export async function setNotificationCategory(id: string, actions: readonly NotificationAction[]): Promise<void> {
  phone.categories.set(id, actions);
}

export async function setNotificationChannel(channel: NotificationChannel): Promise<void> {
  phone.channels.set(channel.id, channel);
}

export async function deleteNotificationChannel(id: string): Promise<void> {
  phone.channels.delete(id);
}

export const getNotificationChannelIds = async () => [...phone.channels.keys()];
