import type { NotificationAnswer } from './notifications';

/** A browser's notifications come from the open page alone. */
export function defineNotificationTask(_handle: (answer: NotificationAnswer) => Promise<void>): void {}

export async function registerNotificationTask(): Promise<void> {}

export function definePlanTask(_handle: () => Promise<void>): void {}

export async function registerPlanTask(): Promise<void> {}

export function showNotificationsInForeground(): void {}
