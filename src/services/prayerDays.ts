import { DEFAULT_PLACE } from '@/constants/defaults';
import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { PRAYER_KEYS } from '@/utils/prayerNames';
import { getTodayInTimezone } from '@/utils/timezone';
import { parseTimeOfDay } from '@/utils/wallClock';
import { isPrayerTimesResponse, type PrayerTimesDay, type PrayerTimesResponse } from './prayerTimes';

/** A reply, fresh or kept, with the days that make sense; null if it has none. Adhans are planned from them. */
export function readPrayerTimes(reply: unknown): PrayerTimesResponse | null {
  if (!isPrayerTimesResponse(reply)) return null;
  const prayerTimes = reply.prayerTimes.filter(
    ({ date, times }) => /^\d{4}-\d{2}-\d{2}$/.test(date) && PRAYER_KEYS.every((key) => parseTimeOfDay(times[key]) !== undefined),
  );
  return prayerTimes.length > 0 ? { ...reply, prayerTimes } : null;
}

/** The days from `today` on, the date of the clock that the times are read with. */
export function daysFrom(today: string, { location, prayerTimes }: PrayerTimesResponse): PrayerTimesDay[] {
  const from = (first: string) => prayerTimes.filter(({ date }) => date >= first);
  const days = from(today);
  // The device's calendar may be a day ahead of the place's, where the last day is still running.
  return days.length > 0 ? days : from(getTodayInTimezone(location.timezone));
}

/** Whether the reply begins no earlier than the place's own today, as each fresh one does. */
export function beginsToday({ location, prayerTimes }: PrayerTimesResponse): boolean {
  return prayerTimes[0]!.date >= getTodayInTimezone(location.timezone);
}

/** Shown when nothing better is known, never planned from: it is right for no day and no place. */
export function builtInPrayerTimes(date: string): PrayerTimesResponse {
  return {
    location: DEFAULT_PLACE,
    prayerTimes: [
      {
        date,
        hijriDate: '15 Şaban 1447',
        times: { imsak: '05:42', gunes: '07:15', ogle: '12:42', ikindi: '15:52', aksam: '18:12', yatsi: '19:38' },
      },
    ],
  };
}

interface HeldReply {
  /** Place, method and madhab. */
  key: string;
  reply: PrayerTimesResponse;
}

const HELD_REPLIES = 3;

/** The offline cache lasts a day; the days that a reply brought last until they are over. */
const heldReplies = createStoredRecord<HeldReply[]>({
  key: '@prayer_times_held_v1',
  parse: (stored) => {
    if (!Array.isArray(stored)) return undefined;
    return stored.flatMap((entry) => {
      const reply = isRecord(entry) && readPrayerTimes(entry.reply);
      return reply && typeof entry.key === 'string' ? [{ key: entry.key, reply }] : [];
    });
  },
  empty: () => [],
});

/** A reply for a single day mustn't push out a whole week that holds it; one for other days must. */
function goesOn({ prayerTimes: held }: PrayerTimesResponse, { prayerTimes: newer }: PrayerTimesResponse): boolean {
  return held.some(({ date }) => date === newer[0]!.date) && held.at(-1)!.date > newer.at(-1)!.date;
}

export async function holdPrayerTimes(key: string, reply: PrayerTimesResponse): Promise<void> {
  try {
    await heldReplies.update((held) => {
      const others = held.filter((entry) => entry.key !== key);
      const same = held.find((entry) => entry.key === key);
      return [{ key, reply: same && goesOn(same.reply, reply) ? same.reply : reply }, ...others].slice(0, HELD_REPLIES);
    });
  } catch {
    // Without it the app needs the network tomorrow.
  }
}

export async function getHeldPrayerTimes(key: string): Promise<PrayerTimesResponse | null> {
  try {
    return (await heldReplies.read()).find((entry) => entry.key === key)?.reply ?? null;
  } catch {
    return null;
  }
}
