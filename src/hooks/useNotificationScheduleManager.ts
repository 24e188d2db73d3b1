/** Will keep the coming days' notifications planned. */
export const NotificationScheduleManager = () => null;
