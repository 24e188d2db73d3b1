import * as device from 'expo-calendar';
import type * as DeviceCalendar from './deviceCalendar';

jest.mock('expo-calendar', () => ({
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

/** As an Arabic phone answers: with every event that touches the time asked for. */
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

test('the first export makes a calendar of the app', async () => {
  const made = own();
  jest.mocked(device.getCalendars).mockResolvedValue([]);
  jest.mocked(device.createCalendar).mockResolvedValue(made as never);
  await addToDeviceCalendar({ title: 'Ashura', date: '2026-06-25' });
  expect(device.createCalendar).toHaveBeenCalledWith(
    expect.objectContaining({ title: 'Morvana', color: '#34C759', source: expect.objectContaining({ isLocalAccount: true }) }),
  );
  expect(made.createEvent).toHaveBeenCalled();
});
