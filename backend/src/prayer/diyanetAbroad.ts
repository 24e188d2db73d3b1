// What the Turkish authority prints outside Turkey, as read from a year of its tables. Times are minutes from the
// day's midnight in Greenwich, so that no change of clocks bends a line.
import type { CalculationParameters } from 'adhan';
import { dateOfDay, dayNumber } from '../calendar/dates.ts';
import { type Position, sunOn } from './sun.ts';

export const SHORT_NIGHTS_FROM_LATITUDE = 44.5;
/** So far below the horizon the sun's middle is when its upper edge sets: the air lifts what we see. */
const HORIZON_DEGREES = 50 / 60;
const DAY_MIN = 24 * 60;
const MINUTE_MS = 60_000;
/** In `printedDay` a prayer follows the true twilight again once that is so far from the prayer's time on the edge day. */
const CHANGEOVER_MIN = 20;

/** Sunrise, sunset and the true twilight, by one position of the sun for the whole day. */
function plainDay(day: number, place: Position, { fajrAngle, ishaAngle, methodAdjustments }: CalculationParameters) {
  const { noon, untilBelow } = sunOn(day, place);
  const sunrise = noon - untilBelow(HORIZON_DEGREES) + methodAdjustments.sunrise;
  const maghrib = noon + untilBelow(HORIZON_DEGREES) + methodAdjustments.maghrib;
  return {
    fajr: noon - untilBelow(fajrAngle),
    sunrise,
    maghrib,
    isha: noon + untilBelow(ishaAngle),
    night: DAY_MIN - (maghrib - sunrise),
  };
}

function firstDay(from: number, step: number, isIt: (day: number) => boolean): number {
  let day = from;
  while (!isIt(day)) day += step;
  return day;
}

/**
 * In the north each year has two edge days: the last before and the first after midsummer with a true dawn. Between
 * them dawn and the night prayer take a fixed share of the night; before and after, a straight line leads there.
 */
function printedDay(day: number, place: Position, parameters: CalculationParameters) {
  const plain = (on: number) => plainDay(on, place, parameters);
  const { fajr, sunrise, maghrib, isha } = plain(day);
  if (place.latitude < SHORT_NIGHTS_FROM_LATITUDE) return { fajr, sunrise, maghrib, isha };

  const midsummer = dayNumber(`${dateOfDay(day).slice(0, 4)}-06-21`);
  const hasDawn = (on: number) => sunOn(on, place).deepest > parameters.fajrAngle;
  const firstEdge = plain(firstDay(midsummer, -1, hasDawn));
  const share = (firstEdge.fajr + DAY_MIN - firstEdge.maghrib) / 3 / firstEdge.night;
  const byShare = (on: number) => {
    const { sunrise, maghrib, night } = plain(on);
    return {
      fajr: sunrise - (share * night * parameters.fajrAngle) / parameters.ishaAngle,
      isha: maghrib + share * night,
    };
  };

  const toWinter = day < midsummer ? -1 : 1;
  const edge = firstDay(midsummer, toWinter, hasDawn);
  const pastEdge = (day - edge) * toWinter;
  if (pastEdge <= 0) return { sunrise, maghrib, ...byShare(day) };

  /** `inWinter` is 1 for a prayer that comes later in winter, −1 for one that comes sooner. */
  const eased = (prayer: 'fajr' | 'isha', inWinter: number) => {
    const atEdge = byShare(edge)[prayer];
    const isFarEnough = (on: number) => (plain(on)[prayer] - atEdge) * inWinter >= CHANGEOVER_MIN;
    const days = Math.abs(firstDay(edge, toWinter, isFarEnough) - edge);
    return pastEdge < days ? atEdge + (inWinter * CHANGEOVER_MIN * pastEdge) / days : plain(day)[prayer];
  };
  return { fajr: eased('fajr', 1), sunrise, maghrib, isha: eased('isha', -1) };
}

/** The four moments of a day that differ from the plain calculation. */
export function diyanetAbroad(day: number, place: Position, parameters: CalculationParameters) {
  // The far south has short nights, too, but no table to follow.
  if (place.latitude <= -SHORT_NIGHTS_FROM_LATITUDE) return undefined;
  const { fajr, sunrise, maghrib, isha } = printedDay(day, place, parameters);
  const moment = (minutes: number) => (day * DAY_MIN + Math.round(minutes)) * MINUTE_MS;
  return { fajr: moment(fajr), sunrise: moment(sunrise), maghrib: moment(maghrib), isha: moment(isha) };
}
