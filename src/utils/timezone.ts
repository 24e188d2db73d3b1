import { DEFAULT_PLACE } from '@/constants/defaults';
import { isoDate } from './isoDate';
import { instantOf, midnightOf, parseTimeOfDay, wallClockAt } from './wallClock';

/** Latitudes and longitudes from and to, bounds included. */
type Box = readonly [south: number, north: number, west: number, east: number, zone: string];

// Rough boxes; where they overlap the earlier one wins.
const ZONE_BOXES: readonly Box[] = [
  [36, 42.5, 26, 45, 'Europe/Istanbul'],
  [49, 61, -11, 2, 'Europe/London'],
  [37, 42, -10, -6, 'Europe/Lisbon'],
  [36, 44, -10, 4, 'Europe/Madrid'],
  [42, 51, -5, 8, 'Europe/Paris'],
  [49, 54, 2, 7, 'Europe/Brussels'],
  [47, 55, 5, 16, 'Europe/Berlin'],
  [36, 47, 6, 19, 'Europe/Rome'],
  [46, 49, 5, 17, 'Europe/Vienna'],
  [59, 70, 20, 32, 'Europe/Helsinki'],
  [55, 72, 4, 32, 'Europe/Stockholm'],
  [49, 55, 14, 25, 'Europe/Warsaw'],
  [41, 49, 20, 30, 'Europe/Bucharest'],
  [34, 42, 19, 30, 'Europe/Athens'],
  [44, 53, 22, 41, 'Europe/Kyiv'],
  [50, 70, 30, 60, 'Europe/Moscow'],
  [24, 27, 50, 52, 'Asia/Qatar'],
  [25, 27, 50, 57, 'Asia/Dubai'],
  [28, 30.5, 46.5, 48.5, 'Asia/Kuwait'],
  [25.5, 26.5, 50, 50.8, 'Asia/Bahrain'],
  [22, 32, 24, 35, 'Africa/Cairo'],
  [29, 33.5, 34, 35.5, 'Asia/Jerusalem'],
  [29, 33.5, 35, 39.5, 'Asia/Amman'],
  [33, 35, 35, 37, 'Asia/Beirut'],
  [32, 37.5, 35.5, 42.5, 'Asia/Damascus'],
  [29, 37.5, 38, 49, 'Asia/Baghdad'],
  [12, 19, 42, 55, 'Asia/Aden'],
  [25, 40, 44, 63, 'Asia/Tehran'],
  [16, 32, 34, 56, 'Asia/Riyadh'],
  [29, 39, 60, 75, 'Asia/Kabul'],
  [23, 37, 60, 78, 'Asia/Karachi'],
  [26, 31, 80, 89, 'Asia/Kathmandu'],
  [5.5, 10, 79, 82, 'Asia/Colombo'],
  [20, 27, 88, 93, 'Asia/Dhaka'],
  [9, 29, 92, 102, 'Asia/Yangon'],
  [6, 36, 68, 98, 'Asia/Kolkata'],
  [37, 46, 56, 74, 'Asia/Tashkent'],
  [40, 56, 46, 88, 'Asia/Almaty'],
  [16, 27, 52, 60, 'Asia/Muscat'],
  [10, 15, 102, 108, 'Asia/Phnom_Penh'],
  [4, 21, 116, 127, 'Asia/Manila'],
  [-2, 8, 99, 120, 'Asia/Kuala_Lumpur'],
  [-11, 6, 95, 115, 'Asia/Jakarta'],
  [33, 39, 124, 132, 'Asia/Seoul'],
  [24, 46, 122, 146, 'Asia/Tokyo'],
  [18, 54, 73, 135, 'Asia/Shanghai'],
  [25, 70, -130, -115, 'America/Los_Angeles'],
  [25, 70, -115, -102, 'America/Denver'],
  [25, 70, -102, -85, 'America/Chicago'],
  [25, 70, -85, -65, 'America/New_York'],
  [25, 70, -65, -50, 'America/Halifax'],
  [25, 70, -170, -130, 'America/Anchorage'],
  [14, 33, -118, -86, 'America/Mexico_City'],
  [-34, 5, -74, -35, 'America/Sao_Paulo'],
  [-55, -22, -74, -53, 'America/Argentina/Buenos_Aires'],
  [18, 37, -17, 12, 'Africa/Casablanca'],
  [18, 37, 12, 25, 'Africa/Tripoli'],
  [0, 18, -18, 16, 'Africa/Lagos'],
  [-12, 18, 28, 52, 'Africa/Nairobi'],
  [-35, -22, 16, 33, 'Africa/Johannesburg'],
  [-44, -10, 140, 155, 'Australia/Sydney'],
  [-35, -15, 112, 140, 'Australia/Perth'],
  [-48, -34, 165, 180, 'Pacific/Auckland'],
];

/** A first guess of a place's zone, good until the backend names the real one. */
export function getTimezoneFromCoords(latitude: number, longitude: number): string {
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude) || (latitude === 0 && longitude === 0)) {
    return DEFAULT_PLACE.timezone;
  }
  const box = ZONE_BOXES.find(
    ([south, north, west, east]) => latitude >= south && latitude <= north && longitude >= west && longitude <= east,
  );
  return box?.[4] ?? 'UTC';
}

/** HH:MM on the zone's wall clock now; without a zone, on the device's. */
export function getCurrentTimeInTimezone(zone?: string): string {
  return new Date(wallClockAt(Date.now(), zone)).toISOString().slice(11, 16);
}

/** Today's date (YYYY-MM-DD) in the zone; without a zone, the device's. Neither is the UTC date. */
export function getTodayInTimezone(zone?: string): string {
  return isoDate(wallClockAt(Date.now(), zone));
}

/**
 * The instant at which the zone's wall clock (without a zone, the device's) shows an HH:MM time
 * on the date that `day` has in that zone. A text that is no time gives the device's midnight of the day.
 */
export function parseTimeInTimezone(time: string, day: Date, zone?: string): Date {
  const timeOfDay = parseTimeOfDay(time);
  const inZone = timeOfDay === undefined ? undefined : zone;
  const midnight = midnightOf(wallClockAt(day.getTime(), inZone));
  return new Date(instantOf(midnight + (timeOfDay ?? 0), inZone));
}
