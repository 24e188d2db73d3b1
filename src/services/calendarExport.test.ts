import { calendar, calendarDays } from '@/platform/doubles/deviceCalendar';
import { addHolyDayToCalendar } from './calendarExport';

const eid = { title: 'Eid al-Fitr', date: '2026-03-20' };

beforeEach(() => {
  calendarDays.length = 0;
  Object.assign(calendar, { isAllowed: true, isBroken: false });
});

test('a double press writes one event, and the next day of a feast is another', async () => {
  expect(await Promise.all([addHolyDayToCalendar(eid), addHolyDayToCalendar(eid)])).toEqual(['added', 'already_exists']);
  expect(await addHolyDayToCalendar({ ...eid, date: '2026-03-21' })).toBe('added');
  expect(calendarDays).toHaveLength(2);
});

test('tells why it could not be done', async () => {
  calendar.isAllowed = false;
  expect(await addHolyDayToCalendar(eid)).toBe('permission_denied');
  Object.assign(calendar, { isAllowed: true, isBroken: true });
  expect(await addHolyDayToCalendar(eid)).toBe('error');
});
