import { CalculationMethod, Coordinates, HighLatitudeRule, PrayerTimes } from 'adhan';
import { NOTIFICATION_SETTINGS_KEY } from '@/constants/notificationSettings';
import { phone } from '@/platform/doubles/notifications';
import { storage } from '@/platform/storage';
import { isoDate } from '@/utils/isoDate';
import { DAY_MS, HOUR_MS, MINUTE_MS, wallClockAt } from '@/utils/wallClock';
import { planFrom, requestPlan } from '.';

const YEAR = { from: Date.parse('2026-01-01T12:00Z'), until: Date.parse('2027-01-01T12:00Z') };

/** Random numbers from 0 up to 1, always the same ones for a seed. */
function createDice(seed: number) {
  let state = seed;
  return () => (state = (state * 48271) % 2147483647) / 2147483647;
}

function reckoningFor(latitude: number, longitude: number, zone: string) {
  const parameters = CalculationMethod.Turkey();
  parameters.highLatitudeRule = HighLatitudeRule.TwilightAngle;
  const momentsOn = (date: string) => {
    const { fajr, sunrise, dhuhr, asr, maghrib, isha } = new PrayerTimes(new Coordinates(latitude, longitude), new Date(`${date}T12:00`), parameters);
    const minuteOf = (moment: Date) => Math.floor(+moment / MINUTE_MS) * MINUTE_MS;
    return { imsak: minuteOf(fajr), gunes: minuteOf(sunrise), ogle: minuteOf(dhuhr), ikindi: minuteOf(asr), aksam: minuteOf(maghrib), yatsi: minuteOf(isha) };
  };
  const clock = (instant: number) => new Date(wallClockAt(instant, zone)).toISOString().slice(11, 16);
  return {
    momentsOn,
    daysFrom: (date: string, count: number) =>
      Array.from({ length: count }, (_, index) => {
        const day = isoDate(Date.parse(date) + index * DAY_MS);
        const { imsak, gunes, ogle, ikindi, aksam, yatsi } = momentsOn(day);
        const times = { imsak: clock(imsak), gunes: clock(gunes), ogle: clock(ogle), ikindi: clock(ikindi), aksam: clock(aksam), yatsi: clock(yatsi) };
        return { date: day, hijriDate: '', times };
      }),
  };
}

it.each([
  ['Oslo', 59.91, 10.75, 'Europe/Oslo'],
  ['İstanbul', 41.01, 28.98, 'Europe/Istanbul'],
  ['Auckland', -36.85, 174.76, 'Pacific/Auckland'],
])('calls each prayer of a year in %s once and at its minute, whenever the app is opened', async (city, latitude, longitude, timezone) => {
  jest.useFakeTimers({ now: YEAR.from });
  phone.permission = 'granted';
  phone.pending.clear();
  await storage.setItem(NOTIFICATION_SETTINGS_KEY, JSON.stringify({ specialDaysEnabled: false }));
  const { momentsOn, daysFrom } = reckoningFor(latitude, longitude, timezone);
  const dice = createDice(7);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    const asked = new URL(String(address)).searchParams;
    if (!asked.has('date') || dice() < 0.3) throw new Error('offline');
    const data = { location: { timezone }, prayerTimes: daysFrom(asked.get('date')!, Number(asked.get('days'))) };
    return { ok: true, json: async () => ({ success: true, data }) } as Response;
  });

  const due = new Set<string>();
  for (let day = YEAR.from - 2 * DAY_MS; day <= YEAR.until + DAY_MS; day += DAY_MS) {
    const { gunes: _, ...prayers } = momentsOn(isoDate(day));
    for (const [prayer, at] of Object.entries(prayers)) {
      if (at > YEAR.from && at <= YEAR.until) due.add(`${new Date(at).toISOString()} ${prayer}`);
    }
  }
  const moments = [...due].map((adhan) => Date.parse(adhan.split(' ')[0]!));

  const called: string[] = [];
  const request = { place: { latitude, longitude }, days: 7, method: 'diyanet', madhab: 'hanafi' };
  for (let now = YEAR.from; now < YEAR.until; ) {
    jest.setSystemTime(now);
    planFrom({ request, city, timezone, days: daysFrom(isoDate(wallClockAt(now, timezone)), 7), eidPrayerTime: null });
    await requestPlan();
    await jest.advanceTimersByTimeAsync(0);
    // Some days on, the app next plans shortly before a prayer: those minutes are the delicate ones.
    const later = now + 2 * HOUR_MS + dice() * 5 * DAY_MS;
    const next = moments.find((at) => at > later);
    now = next ? Math.round(next - dice() ** 3 * HOUR_MS) : YEAR.until;
    for (const { id, at, data } of phone.pending.values()) {
      if (at! > now) continue;
      phone.pending.delete(id);
      if (data.type === 'prayer_time') called.push(`${new Date(at!).toISOString()} ${String(data.prayer)}`);
    }
  }
  expect(called.filter((adhan, index) => !due.has(adhan) || called.indexOf(adhan) !== index)).toEqual([]);
  expect([...due].filter((adhan) => !called.includes(adhan))).toEqual([]);
  expect(due.size).toBeGreaterThan(1820);
}, 180_000);
