import { createStoredRecord } from '@/storage/storedRecord';
import type { CalendarDay } from './deviceCalendar';
import { download } from './download';

/** What was handed over: nobody can look into the user's calendar from here. */
const handedOver = createStoredRecord<string[]>({
  key: '@device_calendar',
  parse: (stored) => (Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : undefined),
  empty: () => [],
});

export const requestCalendarAccess = async (): Promise<boolean> => true;

/** Hands over a file that any calendar can open. */
export async function addToDeviceCalendar(day: CalendarDay): Promise<boolean> {
  const entry = `${day.date} ${day.title}`;
  if ((await handedOver.read()).includes(entry)) return false;
  download(new Blob([calendarFile(day)], { type: 'text/calendar' }), `${day.date}.ics`);
  await handedOver.update((entries) => [...entries, entry]);
  return true;
}

function calendarFile({ title, date, notes }: CalendarDay): string {
  const next = new Date(Date.parse(date) + 86_400_000).toISOString();
  const digits = (text: string) => text.slice(0, 10).replaceAll('-', '');
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Morvana//Holy days//EN',
    'BEGIN:VEVENT',
    `UID:${date}-${encodeURIComponent(title)}@morvana`,
    `DTSTAMP:${digits(date)}T000000Z`,
    `DTSTART;VALUE=DATE:${digits(date)}`,
    `DTEND;VALUE=DATE:${digits(next)}`,
    `SUMMARY:${escaped(title)}`,
    ...(notes ? [`DESCRIPTION:${escaped(notes)}`] : []),
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]
    .flatMap(folded)
    .join('\r\n');
}

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

/** Lines may have 75 bytes; up to three make a letter of ours. */
const folded = (line: string): string[] => Array.from(line.match(/.{1,24}/gu) ?? [''], (part, index) => (index > 0 ? ` ${part}` : part));
