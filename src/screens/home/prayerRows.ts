import type { StripPrayerItem } from '@/components/home/PrayerTimesStrip';
import type { TrackedPrayerRow } from '@/components/worshipTracking/WidgetDuoSection';
import type { PrayerEntry } from '@/services/prayerTimes';
import { getPrayerName, PRAYER_KEYS } from '@/utils/prayerNames';

const NO_TIME = '--:--';

/** Of a day that is still before its dawn nothing has passed: the last evening's prayer is the current one. */
export function stripItems(
  prayers: PrayerEntry[],
  current: PrayerEntry | null,
  next: PrayerEntry | null,
  isBeforeDawn: boolean,
): StripPrayerItem[] {
  const currentIndex = prayers.findIndex(({ key }) => key === current?.key);
  return PRAYER_KEYS.map((key, index) => ({
    name: getPrayerName(key),
    time: prayers[index]?.time ?? NO_TIME,
    isPassed: index < currentIndex && !isBeforeDawn,
    isActive: index === currentIndex,
    isNext: key === next?.key,
  }));
}

/** The five that are prayed. */
export function trackedRows(prayers: PrayerEntry[]): TrackedPrayerRow[] {
  return prayers.flatMap(({ key, name, time }) => (key === 'gunes' ? [] : [{ key, name, time }]));
}
