import { dayNumber } from '../calendar/dates.ts';
import { type Prayer, PRAYERS } from '../prayer/prayerTimes.ts';
import { verseAt } from './order.ts';

export const prayerNamed = (name: unknown): Prayer | undefined =>
  PRAYERS.find((prayer) => prayer === name);

// Verses that are short and clear by themselves.
const CHOSEN =
  '2:45 2:152 2:153 2:186 2:255 2:286 3:139 3:159 3:200 5:8 6:162 7:56 9:51 13:28 14:7 16:90 ' +
  '16:97 16:128 17:23 18:46 20:114 21:107 24:35 25:63 28:77 29:69 30:21 31:17 33:41 35:15 39:53 40:60 ' +
  '41:34 42:43 48:4 49:13 50:16 55:60 57:4 59:22 64:11 64:16 67:2 73:8 93:5 94:6 99:7 112:1';

const verses = CHOSEN.split(' ').map(verseAt);

/**
 * Numbers the times of all days: each gets the next text of a list. The text of the day itself is that of the time after sunrise,
 * which has no prayer. So the verse that phones announce in the morning is on the home screen, too, as is the hadith of the day.
 */
export function turnOf(date: string, prayer: Prayer = 'gunes'): number {
  // One more than there are times: six a day would only ever bring each prayer eight of the 48 verses.
  return Math.abs(dayNumber(date) * (PRAYERS.length + 1) + PRAYERS.indexOf(prayer));
}

/** All of a day are different, and the next day others. */
export const verseOfTheDay = (date: string, prayer?: Prayer): number =>
  verses[turnOf(date, prayer) % verses.length]!;
