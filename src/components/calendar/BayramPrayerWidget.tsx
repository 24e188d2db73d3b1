import type { BayramInfo } from '@/utils/hijriDates';

interface BayramPrayerWidgetProps {
  bayramInfo: BayramInfo;
  /** HH:MM */
  eidPrayerTime: string;
  timezone: string | undefined;
}

/** Will count down to the Eid prayer; draws nothing yet. */
export const BayramPrayerWidget = (_: BayramPrayerWidgetProps) => null;
