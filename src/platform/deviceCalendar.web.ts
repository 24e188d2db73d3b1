import { createStoredRecord } from '@/storage/storedRecord';
import type { HolyDayCalendarRequest } from './deviceCalendar';
import { download } from './download';

/** The days that were handed over: a page can't look into the user's calendar. */
const handedOver = createStoredRecord<string[]>({
  key: '@device_calendar',
  parse: (stored) => (Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : undefined),
  empty: () => [],
});

/** A page can't make one. */
export const OWN_CALENDAR: string | undefined = undefined;

export const requestCalendarAccess = async (): Promise<boolean> => true;

/** Hands over a file that any calendar can open. */
export async function addToDeviceCalendar(day: HolyDayCalendarRequest): Promise<boolean> {
  const entry = `${day.date} ${day.title}`;
  if ((await handedOver.read()).includes(entry)) return false;
  download(new Blob([calendarFile(day)], { type: 'text/calendar' }), `${day.date}.ics`);
  await handedOver.update((entries) => [...entries, entry]);
  return true;
}

function calendarFile({ title, date, notes }: HolyDayCalendarRequest): string {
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

const MOST_BYTES = 75;

/** A line of more than `MOST_BYTES` goes on in the next one, after a blank. */
function folded(line: string): string[] {
  const encoder = new TextEncoder();
  const parts = [''];
  let bytes = 0;
  for (const letter of line) {
    const size = encoder.encode(letter).length;
    if (bytes + size > MOST_BYTES) {
      parts.push(' ');
      bytes = 1;
    }
    parts[parts.length - 1] += letter;
    bytes += size;
  }
  return parts;
}
