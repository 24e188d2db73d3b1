import type { LocationSource, UserLocation } from '@/contexts/LocationContext';
import type { Translate } from '@/i18n';
import type { PrayerEntry, PrayerTimesDay } from '@/services/prayerTimes';
import { hijriDateText } from '@/utils/hijriDates';
import { toTitleCase } from '@/utils/placeNames';
import { joinFacts } from '@/utils/rtl';

/** The longest title that still shows a city with its district. */
const JOINED_LENGTH = 12;

/** The city, with its district or province where there is room for both; empty for an unknown place. */
export function cityTitle(place: Pick<UserLocation, 'city' | 'district'> | null, source: LocationSource | null): string {
  if (!place?.city) return '';
  const city = toTitleCase(place.city);
  if (source === 'gps' || !place.district || place.district === place.city) return city;
  const joined = `${city} - ${toTitleCase(place.district)}`;
  return joined.length > JOINED_LENGTH ? city : joined;
}

/** The day and what comes next: "20 Ramazan 1447 · İkindi 15:52". */
export function dayLine({ hijriDate }: Pick<PrayerTimesDay, 'hijriDate'>, next: PrayerEntry, t: Translate): string {
  return joinFacts([hijriDateText(hijriDate, t), `${next.name} ${t.digits(next.time)}`]);
}
