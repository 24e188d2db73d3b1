import { NOTIFICATION_SETTINGS_KEY } from '@/constants/notificationSettings';
import { phone } from '@/platform/doubles/notifications';
import { loadAnew } from '@/platform/doubles/restart';
import { storage } from '@/platform/storage';
import type { PrayerTimesMap } from '@/services/prayerTimes';
import { isoDate } from '@/utils/isoDate';
import { DAY_MS, HOUR_MS, instantOf, midnightOf, MINUTE_MS, wallClockAt } from '@/utils/wallClock';
import type * as Planner from '.';
import { keptTimes } from './knownTimes';

/** Some lie next to each other, two of them with a border between; `later` are minutes by which times differ. */
const PLACES = [
  { city: 'İstanbul', latitude: 41.01, longitude: 28.98, zone: 'Europe/Istanbul', later: 0 },
  { city: 'Gebze', latitude: 40.8, longitude: 29.43, zone: 'Europe/Istanbul', later: 3 },
  { city: 'Eilat', latitude: 29.55, longitude: 34.95, zone: 'Asia/Jerusalem', later: 20 },
  { city: 'Aqaba', latitude: 29.53, longitude: 35, zone: 'Asia/Amman', later: 23 },
  // Here the night prayer comes after midnight.
  { city: 'Paris', latitude: 48.85, longitude: 2.35, zone: 'Europe/Paris', later: 250 },
];
type Place = (typeof PLACES)[number];

const MINUTES = { imsak: 300, gunes: 400, ogle: 760, ikindi: 930, aksam: 1100, yatsi: 1200 };
const NAMES = Object.keys(MINUTES) as (keyof typeof MINUTES)[];

/** Minutes after midnight that tell places, methods and days apart. */
const minuteOf = (name: keyof typeof MINUTES, { later }: Place, method: string, day: number) =>
  MINUTES[name] + later + (method === 'mwl' ? 10 : 0) + ((day / DAY_MS) % 3);

const daysFrom = (place: Place, method: string, first: number, length: number) =>
  Array.from({ length }, (_, index) => {
    const day = first + index * DAY_MS;
    const times = NAMES.map((name) => [name, new Date(minuteOf(name, place, method, day) * MINUTE_MS).toISOString().slice(11, 16)]);
    return { date: isoDate(day), hijriDate: '', times: Object.fromEntries(times) as PrayerTimesMap };
  });

/** Random numbers from 0 up to 1, always the same ones for a seed. */
function createDice(seed: number) {
  let state = seed * 7919;
  return () => (state = (state * 48271) % 2147483647) / 2147483647;
}

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

// Such stories have found several faults: after a change of the plan, try some dozens more.
it.each([1, 5, 21, 37])('calls for the place on show alone, whatever has happened on the way (%i)', async (seed) => {
  const [dice, lag] = [createDice(seed), createDice(seed + 1)];
  const oneOf = <T,>(list: readonly T[]): T => list[Math.floor(dice() * list.length)]!;
  const start = () => loadAnew(() => jest.requireActual<typeof Planner>('.'));
  jest.useFakeTimers({ now: Date.parse('2026-03-20T09:00Z') + seed * 30 * DAY_MS });
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  phone.pending.clear();

  let [app, place, method, isOnline, wasDamaged] = [start(), PLACES[0]!, 'diyanet', true, false];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    const asked = new URL(String(address)).searchParams;
    const found = PLACES.find(({ latitude }) => latitude === Number(asked.get('latitude')));
    await new Promise((resolve) => setTimeout(resolve, lag() * 5000));
    if (!isOnline || !found) throw new Error('offline');
    const prayerTimes = daysFrom(found, asked.get('method')!, Date.parse(asked.get('date')!), Number(asked.get('days')));
    return { ok: true, json: async () => ({ success: true, data: { location: { timezone: found.zone }, prayerTimes } }) } as Response;
  });
  /** Tells the app what its screens have found. */
  const tell = () => {
    const { city, latitude, longitude, zone: timezone } = place;
    const days = isOnline ? daysFrom(place, method, midnightOf(wallClockAt(Date.now(), timezone)), 7) : [];
    app.planFrom({ request: { place: { latitude, longitude }, days: 7, method, madhab: 'hanafi' }, city, timezone, days, eidPrayerTime: null });
  };
  const choose = async (settings: object) => {
    await storage.setItem(NOTIFICATION_SETTINGS_KEY, JSON.stringify(settings));
    void app.requestPlan();
  };
  const events = {
    return: () => app.planOnReturn(),
    daysLater: () => jest.setSystemTime(Date.now() + dice() * 4 * DAY_MS),
    clockSetBack: () => jest.setSystemTime(Date.now() - dice() * 9 * HOUR_MS),
    move: () => (place = oneOf(PLACES)),
    moveTwice: async () => {
      place = oneOf(PLACES);
      tell();
      await jest.advanceTimersByTimeAsync(dice() * 3000);
      place = oneOf(PLACES);
    },
    method: () => (method = oneOf(['diyanet', 'mwl'])),
    restart: () => (app = start()),
    task: () => void start().planUnattended(),
    taskInApp: () => void app.planUnattended(),
    outage: () => (isOnline = false),
    network: () => (isOnline = true),
    sound: () => choose({ selectedSoundPerPrayer: { default: oneOf(['medine', 'adhan']) } }),
    damage: async () => {
      wasDamaged = true;
      await storage.setItem(keptTimes.key, '{"days":[{"date"');
      app = start();
    },
    /** Notifications are forbidden until the next event. */
    refuse: () => (phone.permission = 'denied'),
  };

  const past: string[] = [];
  await choose({});
  for (let step = 0; step < 50; step++) {
    jest.setSystemTime(Date.now() + dice() * 6 * HOUR_MS);
    phone.permission = 'granted';
    const event = oneOf(Object.keys(events) as (keyof typeof events)[]);
    past.push(event);
    const before = [...phone.pending.keys()];
    await events[event]();
    tell();
    app.planOnReturn();
    await jest.advanceTimersByTimeAsync(20_000);

    const now = Date.now();
    for (const [id, { at }] of phone.pending) if (at! <= now) phone.pending.delete(id);
    if (event === 'refuse') continue;
    const isKept = (id: string) => phone.pending.has(id) || Number(id.split('-')[1]) <= now;
    if (event === 'damage' && !isOnline) expect(before.filter((id) => !isKept(id))).toEqual([]);
    const isSoon = (at: number) => at > now && at < now + 5 * DAY_MS;
    const adhans = [...phone.pending.values()].filter(({ at, data }) => data.type === 'prayer_time' && isSoon(at!));
    const called = adhans.map(({ at, body }) => `${new Date(at!).toISOString()} ${body}`).sort();
    const today = midnightOf(wallClockAt(now, place.zone));
    const due = Array.from({ length: 8 }, (_, index) => today + (index - 1) * DAY_MS)
      .flatMap((day) => NAMES.filter((name) => name !== 'gunes').map((name) => instantOf(day + minuteOf(name, place, method, day) * MINUTE_MS, place.zone)))
      .filter(isSoon)
      .map((at) => `${new Date(at).toISOString()} ${place.city}`);
    const story = past.slice(-6).join(', ');
    // Without a network the next town's times may stand in; after damage the adhans may still bear its name, too.
    const names = wasDamaged ? PLACES.filter(({ latitude }) => Math.abs(latitude - place.latitude) < 1).map(({ city }) => city) : [place.city];
    if (isOnline) wasDamaged = false;
    if (isOnline) expect([story, ...called]).toEqual([story, ...due.sort()]);
    else expect([story, adhans.filter(({ body }) => !names.includes(body))]).toEqual([story, []]);
    expect(new Set(adhans.map(({ sound }) => sound)).size).toBeLessThanOrEqual(1);
  }
}, 180_000);
