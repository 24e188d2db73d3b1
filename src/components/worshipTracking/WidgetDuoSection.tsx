import type { PrayerKey } from '@/utils/prayerNames';

/** One of the prayers that are ticked off: all but the sunrise. */
export interface TrackedPrayerRow {
  key: Exclude<PrayerKey, 'gunes'>;
  name: string;
  /** HH:MM */
  time: string;
}

interface WidgetDuoSectionProps {
  prayers: TrackedPrayerRow[];
  currentPrayerKey: PrayerKey | null;
}

/** Will show the prayers of the day and the tasbih side by side; draws nothing yet. */
export const WidgetDuoSection = (_: WidgetDuoSectionProps) => null;
