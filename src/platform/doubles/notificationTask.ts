import type { NotificationAnswer } from '../notifications';

export function defineNotificationTask(_handle: (answer: NotificationAnswer) => Promise<void>): void {}

export async function registerNotificationTask(): Promise<void> {}

export function definePlanTask(_handle: () => Promise<void>): void {}

export async function registerPlanTask(): Promise<void> {}

export function showNotificationsInForeground(): void {}
