import type { HolyDayCalendarRequest } from '../deviceCalendar';

/** What the device's calendar holds; a test may change it. */
export const calendarDays: HolyDayCalendarRequest[] = [];
export const calendar = { isAllowed: true, isBroken: false };

export const OWN_CALENDAR = 'Morvana';

export const requestCalendarAccess = async (): Promise<boolean> => calendar.isAllowed;

export async function addToDeviceCalendar(day: HolyDayCalendarRequest): Promise<boolean> {
  await Promise.resolve();
  if (calendar.isBroken) throw new Error('The calendar is broken');
  const isThere = calendarDays.some(({ title, date }) => title === day.title && date === day.date);
  // As on the phone, the event comes some time after the look whether it is there.
  await Promise.resolve();
  if (!isThere) calendarDays.push(day);
  return !isThere;
}
