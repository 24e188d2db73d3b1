// No screen leads here: see "On no screen" in docs/lookup.md.
import { getSpecialDayForDate, getSpecialDayForTomorrow, getUpcomingSpecialDays, gregorianToHijri } from '@/utils/hijriDates';

const questions = {
  checkTodaySpecialDay: () => getSpecialDayForDate(new Date()) ?? null,
  checkTomorrowSpecialDay: () => getSpecialDayForTomorrow(new Date()) ?? null,
  getTodayHijriDate: () => gregorianToHijri(new Date()),
  /** From today to the day so many later, both included. */
  getUpcoming: (days?: number) => getUpcomingSpecialDays(new Date(), days),
};

/**
 * Asks for the holy days by the device's date and the arithmetical calendar. Their notifications and settings are in
 * `services/notificationPlan/specialDays`, which goes by the backend's dates: those can lie a day or two off these.
 */
export function useSpecialDayNotifications() {
  return questions;
}
