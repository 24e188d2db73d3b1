import * as device from 'expo-calendar';
import type * as DeviceCalendar from './deviceCalendar';

jest.mock('expo-calendar', () => ({
  AlarmMethod: { DEFAULT: 'default', ALERT: 'alert' },
  AttendeeType: { NONE: 'none' },
  Availability: { BUSY: 'busy', FREE: 'free' },
  EntityTypes: { EVENT: 'event' },
  CalendarAccessLevel: { OWNER: 'owner' },
  SourceType: { LOCAL: 'local' },
  getCalendars: jest.fn(),
  createCalendar: jest.fn(),
}));
const { addToDeviceCalendar } = jest.requireActual<typeof DeviceCalendar>('./deviceCalendar');

interface Day {
  title: string;
  startDate: Date;
  endDate: Date;
}

const inArabicDigits = (date: Date) => date.toISOString().replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);

/** The app's calendar on an Arabic phone, which answers with every event that touches the time asked for. */
function own(events: Day[] = []) {
  return {
    title: 'Morvana',
    allowsModifications: true,
    listEvents: async (from: Date, to: Date) =>
      events
        .filter(({ startDate, endDate }) => startDate <= to && endDate >= from)
        .map(({ title, startDate }) => ({ title, startDate: inArabicDigits(startDate) })),
    createEvent: jest.fn(async (event: Day) => void events.push(event)),
  };
}

test('a day is written as the whole UTC day of its date, and the second day of a feast beside the first', async () => {
  const calendar = own();
  jest.mocked(device.getCalendars).mockResolvedValue([{ ...own(), allowsModifications: false }, calendar] as never);
  const day = (date: string) => addToDeviceCalendar({ title: 'Eid al-Fitr', date });
  expect([await day('2026-03-20'), await day('2026-03-20'), await day('2026-03-21')]).toEqual([true, false, true]);
  expect(calendar.createEvent).toHaveBeenCalledTimes(2);
  expect(calendar.createEvent).toHaveBeenLastCalledWith(
    expect.objectContaining({
      startDate: new Date('2026-03-21T00:00:00Z'),
      endDate: new Date('2026-03-22T00:00:00Z'),
      allDay: true,
      timeZone: 'UTC',
    }),
  );
  expect(device.createCalendar).not.toHaveBeenCalled();
});

test('the first export makes a calendar of the app, and the next one finds it', async () => {
  const made = own();
  const kept: Parameters<typeof device.createCalendar>[0][] = [];
  jest.mocked(device.createCalendar).mockImplementation(async (details) => {
    kept.push(details);
    return made as never;
  });
  // One calendar without these lists keeps the module from reading any calendar.
  const isReadable = (details: (typeof kept)[number]) =>
    [details?.allowedAttendeeTypes, details?.allowedAvailabilities, details?.allowedReminders].every((list) => list?.length);
  jest.mocked(device.getCalendars).mockImplementation(async () => {
    if (!kept.every(isReadable)) throw new Error('String value not found');
    return (kept.length > 0 ? [made] : []) as never;
  });
  expect(await addToDeviceCalendar({ title: 'Ashura', date: '2026-06-25' })).toBe(true);
  expect(await addToDeviceCalendar({ title: 'Mawlid', date: '2026-08-25' })).toBe(true);
  expect(kept).toMatchObject([{ title: 'Morvana', color: '#34C759', source: { isLocalAccount: true } }]);
});
