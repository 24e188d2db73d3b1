export interface CountdownPageProps {
  /** The prayer whose time is running, by its shown name. */
  currentPrayer: string;
  /** The one counted down to. */
  nextPrayer: string;
  /** HH:MM */
  nextPrayerTime: string;
  /** HH:MM, when the current prayer's time began. */
  previousPrayerTime: string;
  /** The time left, in parts and as a whole. */
  hours: number;
  minutes: number;
  seconds: number;
  remainingSeconds: number;
  /** From the current prayer's time to the next one's. */
  totalSeconds: number;
  /** The page takes its seconds from `TickingSeconds`: the values here come less often. */
  isTicking?: boolean;
}
