import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord, readText } from '@/utils/json';
import { PRAYER_KEYS, type PrayerKey } from '@/utils/prayerNames';

/** A time of a day, as text that sorts by time: "2026-03-05 3". */
type Moment = string;

/** The days of women's mode. */
interface Pause {
  from: Moment;
  /** Missing while the mode is on. */
  to?: Moment;
}

export interface DuePrayers {
  /** The first prayer that began with the app on this phone; missing until the app knows the user's prayer times. */
  since?: Moment;
  /** The newest first. */
  pauses: Pause[];
}

const MOST_PAUSES = 10;

const momentOf = (date: string, prayer: PrayerKey, later = 0): Moment => `${date} ${PRAYER_KEYS.indexOf(prayer) + later}`;
/** `date` may also be a moment: then the beginning of its day. */
const beginningOf = (date: string): Moment => `${date.slice(0, 10)} 0`;
const endOf = (date: string): Moment => `${date} ${PRAYER_KEYS.length}`;

/** Which prayers can be missed at all. No other phone gets to know, nor does the backend. */
export const duePrayers = createStoredRecord<DuePrayers>({
  key: '@due_prayers_v1',
  parse: (stored) => {
    if (!isRecord(stored)) return undefined;
    const pauses: unknown[] = Array.isArray(stored.pauses) ? stored.pauses : [];
    return {
      since: readText(stored.since),
      pauses: pauses.filter(isRecord).flatMap(({ from, to }) => (typeof from === 'string' ? [{ from, to: readText(to) }] : [])),
    };
  },
  empty: () => ({ pauses: [] }),
});

export function isDue(date: string, prayer: PrayerKey, { since, pauses }: DuePrayers): boolean {
  const moment = momentOf(date, prayer);
  return since !== undefined && moment >= since && !pauses.some(({ from, to }) => moment >= from && (!to || moment < to));
}

/** Counts from the first day with marks, if that is earlier: they came from another phone, on which the user began before. */
export function countingSince(firstMarked: string | undefined, due: DuePrayers): DuePrayers {
  if (!firstMarked || (due.since && beginningOf(firstMarked) >= beginningOf(due.since))) return due;
  return { ...due, since: beginningOf(firstMarked) };
}

/** Whether women's mode was on for a part of the day: no streak ends on it. */
export const isPausedDay = (date: string, { pauses }: DuePrayers): boolean =>
  pauses.some(({ from, to }) => endOf(date) > from && (!to || beginningOf(date) < to));

/** Prayers count from the one after that which was under way when the app first knew the times. */
export async function beginCounting(date: string, underWay: PrayerKey): Promise<void> {
  const next = momentOf(date, underWay, 1);
  // A `since` that lies ahead was written under a wrong clock.
  const isCounting = ({ since }: DuePrayers) => since !== undefined && since <= next;
  if (isCounting(await duePrayers.read())) return;
  await duePrayers.update((due) => (isCounting(due) ? due : { ...due, since: next }));
}

const isPaused = ({ pauses }: DuePrayers) => pauses.some(({ to }) => !to);

/** Pauses from the beginning of the date, since women's mode is often turned on hours late. */
export async function pausePrayers(date: string): Promise<void> {
  if (isPaused(await duePrayers.read())) return;
  await duePrayers.update((due) => ({ ...due, pauses: [{ from: beginningOf(date) }, ...due.pauses].slice(0, MOST_PAUSES) }));
}

/** Prayers are due again from the one under way, or if that isn't given, from the day after the date. */
export async function resumePrayers(date: string, underWay?: PrayerKey): Promise<void> {
  if (!isPaused(await duePrayers.read())) return;
  const end = underWay ? momentOf(date, underWay) : endOf(date);
  await duePrayers.update((due) => ({ ...due, pauses: due.pauses.map(({ from, to = end }) => ({ from, to })) }));
}
