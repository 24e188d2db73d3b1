import type { ChannelId } from '@/services/notificationChannels';
import type { Message } from '@/services/notificationMessages';
import type { PrayerKey } from '@/utils/prayerNames';

/** Brings the buttons "Prayed" and "Remind". */
export const PRAYER_CATEGORY = 'prayer_action';

/** The kinds that a new plan takes the place of. */
export const PLANNED_TYPES = [
  'prayer_reminder',
  'prayer_time',
  'post_prayer_dua',
  'prayer_tracking',
  'friday',
  'daily_content',
  'fasting_reminder',
  'sahur',
  'iftar',
  'ramadan_sahur',
  'ramadan_iftar',
  'ramadan_iftar_time',
  'ramadan_teravih',
  'ramadan_daily',
  'special_day',
  'special_day_eve',
  'eyyami_bid',
  'plan_end',
] as const;

export type PlannedType = (typeof PLANNED_TYPES)[number];

/** A minute late they are false: somebody may still eat, or wait to. */
export const PUNCTUAL_TYPES: readonly string[] = ['prayer_time', 'ramadan_sahur', 'ramadan_iftar_time'] satisfies PlannedType[];

type OtherType =
  | 'streak'
  | 'comeback'
  | 'friday_prayer'
  | 'streak_comeback_scheduled'
  | 'women_mode_dhikr'
  | 'women_mode_period_end'
  | 'unused_app';

/** What every notification of the app carries: its kind, and what that kind needs. */
export interface NotificationData {
  type: PlannedType | OtherType;
  prayer?: PrayerKey;
  /** YYYY-MM-DD: the day to which the prayer belongs. */
  date?: string;
  /** HH:MM */
  time?: string;
  /** Epoch milliseconds at which an adhan was due. */
  scheduledAt?: number;
  /** How often the user has put the reminder off. */
  remindCount?: number;
  [more: string]: unknown;
}

export interface NotificationSound {
  channel: ChannelId;
  /** Sounds in place of the channel's own. */
  file?: string;
  isSilent?: boolean;
}

export interface PlannedNotification extends NotificationSound {
  /** Epoch milliseconds. */
  at: number;
  title: string;
  body: string;
  data: NotificationData;
  categoryId?: string;
  /** For a text that says how much time is left: the text for so many milliseconds later, undefined if none would be true. */
  countDown?: (later: number) => Message | undefined;
  /** How the kept plan and the history file it; without it they leave it out. */
  entry?: { prayerName: string; type: string; historyType: string };
}
