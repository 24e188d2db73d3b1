/** Notification settings with all that there is switched on: more comes to nobody. */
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
