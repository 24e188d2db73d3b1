import { Coordinates, HighLatitudeRule, Madhab as Afternoon, PrayerTimes } from 'adhan';
import { dateInZone, dateOfDay, dayNumber } from '../calendar/dates.ts';
import { fromUmmAlQura, hijriText, RAMADAN, toHijri } from '../calendar/hijri.ts';
import { holyDaysBetween } from '../calendar/holyDays.ts';
import { remembered } from '../remembered.ts';
import { parametersOf, type Madhab, type Method } from './methods.ts';

/** The times of a day, in its order. */
export const PRAYERS = ['imsak', 'gunes', 'ogle', 'ikindi', 'aksam', 'yatsi'] as const;
export type Prayer = (typeof PRAYERS)[number];

const MINUTE_MS = 60_000;
// Beyond this some days have no sunrise or no night: calculate for the nearest place that has both.
const LAST_LATITUDE = 65;
/** From here on midsummer nights leave little room for a night prayer at a fixed time after sunset. */
const SHORTEST_NIGHTS_FROM_LATITUDE = 60;
const EID_PRAYER_AFTER_SUNRISE_MIN = 40;
/** Mecca's night prayer follows sunset after ninety minutes, but in Ramadan it leaves time to eat. */
const ISHA_IN_RAMADAN_MIN = 120;

type Reckoning = {
  latitude: number;
  longitude: number;
  zone: string;
  method: Method;
  madhab: Madhab;
};

const clockIn = remembered(
  (zone: string) =>
    new Intl.DateTimeFormat('en-GB', {
      timeZone: zone,
      hour: '2-digit',
      minute: '2-digit',
      hourCycle: 'h23',
    }),
);

function momentsOn(date: string, { latitude, longitude, zone, method, madhab }: Reckoning): PrayerTimes {
  const place = new Coordinates(
    Math.max(-LAST_LATITUDE, Math.min(LAST_LATITUDE, latitude)),
    longitude,
  );
  const parameters = parametersOf(method);
  // The true twilight wherever the night gets dark. The library's own recommendation cuts it short
  // from 48° on: in Berlin's spring dawn would come up to an hour late for those who fast.
  parameters.highLatitudeRule =
    parameters.ishaInterval && Math.abs(latitude) > SHORTEST_NIGHTS_FROM_LATITUDE
      ? HighLatitudeRule.SeventhOfTheNight
      : HighLatitudeRule.TwilightAngle;
  if (method === 'umm_al_qura' && fromUmmAlQura(dayNumber(date)).month === RAMADAN) {
    parameters.ishaInterval = ISHA_IN_RAMADAN_MIN;
  }
  // The Turkish authority prints the earlier afternoon time for everybody.
  parameters.madhab =
    madhab === 'hanafi' && method !== 'diyanet' ? Afternoon.Hanafi : Afternoon.Shafi;
  const day = dayNumber(date);
  // The library reads the date's local parts; noon keeps them clear of any change of clocks.
  const reckon = (of: number) =>
    new PrayerTimes(place, new Date(`${dateOfDay(of)}T12:00:00`), parameters);
  const moments = reckon(day);
  // It takes the date for that of the longitude, but islands such as Samoa keep the one beyond the date line.
  const ahead = dayNumber(dateInZone(zone, +moments.dhuhr)) - day;
  return ahead === 0 ? moments : reckon(day - ahead);
}

function eidPrayerTime(firstDay: number, days: number, reckoning: Reckoning): string | undefined {
  // The phone's own calendar can be a day off, hence a day more on each side.
  const around = holyDaysBetween(dateOfDay(firstDay - 1), dateOfDay(firstDay + days));
  const eid = around.find(({ event }) => event.endsWith('Bayramı (1. Gün)'));
  if (!eid) return undefined;
  const { sunrise } = momentsOn(eid.date, reckoning);
  const prayer = sunrise.getTime() + EID_PRAYER_AFTER_SUNRISE_MIN * MINUTE_MS;
  return clockIn(reckoning.zone).format(prayer);
}

export function prayerTimes(firstDate: string, days: number, reckoning: Reckoning) {
  const clock = clockIn(reckoning.zone);
  const firstDay = dayNumber(firstDate);
  const eid = eidPrayerTime(firstDay, days, reckoning);
  return {
    prayerTimes: Array.from({ length: days }, (_, index) => {
      const date = dateOfDay(firstDay + index);
      const moments = momentsOn(date, reckoning);
      return {
        date,
        hijriDate: hijriText(toHijri(date)),
        times: {
          imsak: clock.format(moments.fajr),
          gunes: clock.format(moments.sunrise),
          ogle: clock.format(moments.dhuhr),
          ikindi: clock.format(moments.asr),
          aksam: clock.format(moments.maghrib),
          // Tehran's later sunset can meet it in the far north.
          yatsi: clock.format(Math.max(+moments.isha, +moments.maghrib + MINUTE_MS)),
        } satisfies Record<Prayer, string>,
      };
    }),
    ...(eid && { eidPrayerTime: eid }),
  };
}
