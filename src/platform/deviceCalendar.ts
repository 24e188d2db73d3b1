import {
  AlarmMethod,
  AttendeeType,
  Availability,
  CalendarAccessLevel,
  createCalendar,
  EntityTypes,
  type ExpoCalendar,
  getCalendars,
  requestCalendarPermissions,
  SourceType,
} from 'expo-calendar';
import { DAY_MS } from '@/utils/wallClock';

/** Something that fills a whole day. */
export interface HolyDayCalendarRequest {
  title: string;
  /** YYYY-MM-DD */
  date: string;
  notes?: string;
}

const NAME = 'Morvana';
/** The app's own calendar on the device. Google's calendar app hides it until its user ticks it there. */
export const OWN_CALENDAR: string | undefined = NAME;
const COLOR = '#34C759';

/** Asks the user where that is still possible. */
export async function requestCalendarAccess(): Promise<boolean> {
  return (await requestCalendarPermissions()).status === 'granted';
}

async function openOwnCalendar(): Promise<ExpoCalendar> {
  const calendars = await getCalendars(EntityTypes.EVENT);
  const own = calendars.find(({ title, allowsModifications }) => title === NAME && allowsModifications);
  return (
    own ??
    createCalendar({
      title: NAME,
      name: NAME,
      color: COLOR,
      entityType: EntityTypes.EVENT,
      accessLevel: CalendarAccessLevel.OWNER,
      ownerAccount: NAME,
      source: { isLocalAccount: true, name: NAME, type: SourceType.LOCAL },
      // With one of these lists empty no calendar of the phone could be read any more.
      allowedAvailabilities: [Availability.BUSY, Availability.FREE],
      allowedReminders: [AlarmMethod.DEFAULT, AlarmMethod.ALERT],
      allowedAttendeeTypes: [AttendeeType.NONE],
    })
  );
}

/** Writes the day into the app's calendar; false if it is already there. */
export async function addToDeviceCalendar({ title, date, notes }: HolyDayCalendarRequest): Promise<boolean> {
  const calendar = await openOwnCalendar();
  // Android keeps whole days from one UTC midnight to the next, wherever the phone is.
  const start = new Date(date);
  const end = new Date(start.getTime() + DAY_MS);
  // Noon finds only this day's events, midnight those of the days beside, too. They can't be told apart by their dates,
  // since an Arabic phone writes them in its own digits.
  const noon = new Date(start.getTime() + DAY_MS / 2);
  const events = await calendar.listEvents(noon, noon);
  if (events.some((event) => event.title === title)) return false;
  await calendar.createEvent({ title, notes, startDate: start, endDate: end, allDay: true, timeZone: 'UTC' });
  return true;
}
