/** Notification settings with everything switched on: nobody gets more notifications than this. */
export const everythingOn = <Row extends object>(rows: readonly Row[]) => ({
  prayers: rows.map((row) => ({ ...row, enabled: true, atPrayerTime: true, prePrayerMinutes: 30, ezanSonrasuDua: true })),
  specialDaysEnabled: true,
  dailyContentEnabled: true,
  fastingRemindersEnabled: true,
  sahurNotificationsEnabled: true,
  iftarNotificationsEnabled: true,
  teravihNotificationsEnabled: true,
  ramazanContentEnabled: true,
});
