import type { PrayerTimesMap } from '@/services/prayerTimes';

/** One line of the timetable. */
export interface ImsakiyeDay {
  /** The day of the month. */
  date: number;
  /** From Sunday, which is 0. */
  dayOfWeek: number;
  times: PrayerTimesMap;
  /** As the backend words it. */
  hijriDate: string;
  isToday: boolean;
  isFriday: boolean;
  isSpecial: boolean;
  /** What makes it special, in the app's language. */
  specialName?: string;
}

export interface ImsakiyeWeek {
  label: string;
  days: ImsakiyeDay[];
}
