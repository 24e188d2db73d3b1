import { createSettingsRecord } from '@/storage/settingsRecord';
import { getTodayInTimezone } from '@/utils/timezone';
import { HOUR_MS, instantOf, midnightOf, wallClockAt } from '@/utils/wallClock';
import { CHANNEL_IDS } from './notificationChannels';
import { getStreakMessage, type StreakKey } from './notificationMessages';
import { sendBetweenAdhans } from './notificationPlan/deliver';
import type { NotificationData } from './notificationPlan/types';
import { loadNotificationSettings } from './notificationSettings';

export interface StreakSettings {
  enabled: boolean;
  milestoneNotifications: boolean;
  comebackNotifications: boolean;
  firstCompleteDay: boolean;
  fridayPrayer: boolean;
}

export interface StreakState {
  currentStreak: number;
  /** The date (YYYY-MM-DD) of the last completed day that was noted. */
  lastCheckedDate: string | null;
  totalCompleteDays: number;
  consecutiveMissedDays: number;
  hasHadFirstCompleteDay: boolean;
}

export const STREAK_SETTINGS_KEY = '@kestrun_streak_settings';
export const STREAK_STATE_KEY = '@kestrun_streak_state';

export const DEFAULT_STREAK_SETTINGS: Readonly<StreakSettings> = {
  enabled: true,
  milestoneNotifications: true,
  comebackNotifications: true,
  firstCompleteDay: true,
  fridayPrayer: true,
};

const NO_STREAK: Readonly<StreakState> = {
  currentStreak: 0,
  lastCheckedDate: null,
  totalCompleteDays: 0,
  consecutiveMissedDays: 0,
  hasHadFirstCompleteDay: false,
};

/** `enabled` follows the switch "Streak Motivation". */
export const streakSettings = createSettingsRecord(STREAK_SETTINGS_KEY, DEFAULT_STREAK_SETTINGS);
export const streakState = createSettingsRecord(STREAK_STATE_KEY, NO_STREAK);

const MILESTONES: Partial<Record<number, StreakKey>> = {
  7: 'week_complete',
  30: 'month_complete',
  100: 'hundred_days',
  365: 'one_year',
};

/** The settings, unless the user wants no such messages or none at all. */
async function readWish(): Promise<StreakSettings | null> {
  const [settings, { globalEnabled }] = await Promise.all([streakSettings.read(), loadNotificationSettings()]);
  return settings.enabled && globalEnabled ? settings : null;
}

const send = (key: StreakKey, data?: Partial<NotificationData>, at?: number) =>
  sendBetweenAdhans({ ...getStreakMessage(key), channel: CHANNEL_IDS.DAILY_CONTENT, data: { type: 'streak', ...data }, at }).catch(() => undefined);

/**
 * Praises the first day with all five prayers and the round numbers after it. `date` is the completed day: its night
 * prayer is often marked after midnight. Never rejects.
 */
export async function onDayCompleted(streak: number, date = getTodayInTimezone()): Promise<void> {
  try {
    const settings = await readWish();
    if (!settings) return;
    let before = NO_STREAK;
    await streakState.update((state) => {
      before = state;
      if (state.lastCheckedDate === date) return state;
      return {
        currentStreak: streak,
        lastCheckedDate: date,
        totalCompleteDays: state.totalCompleteDays + 1,
        consecutiveMissedDays: 0,
        hasHadFirstCompleteDay: true,
      };
    });
    if (before.lastCheckedDate === date) return;
    if (!before.hasHadFirstCompleteDay && settings.firstCompleteDay) {
      await send('first_complete_day', { milestone: 'first_complete_day' });
    }
    const milestone = MILESTONES[streak];
    if (milestone && settings.milestoneNotifications) await send(milestone, { milestone, streak });
  } catch {
    // At worst the user gets no praise.
  }
}

const MISSED_BEFORE_COMEBACK = 3;

/** Looks at a day that is over, by how many of its prayers were marked. Never rejects. */
export async function checkMissedDays(completedPrayers: number): Promise<void> {
  try {
    if (!(await readWish())?.comebackNotifications || completedPrayers > 0) return;
    const { currentStreak, consecutiveMissedDays } = await streakState.read();
    if (currentStreak === 0 && consecutiveMissedDays === 0) return;
    const { consecutiveMissedDays: missedDays } = await streakState.update((state) => ({
      ...state,
      currentStreak: 0,
      consecutiveMissedDays: state.consecutiveMissedDays + 1,
    }));
    if (missedDays >= MISSED_BEFORE_COMEBACK) await send('comeback', { type: 'comeback', missedDays });
  } catch {
    // At worst the user isn't invited back.
  }
}

const FRIDAY = 5;

export async function onFridayPrayerCompleted(): Promise<void> {
  const wish = await readWish().catch(() => null);
  if (wish?.fridayPrayer && new Date(getTodayInTimezone()).getUTCDay() === FRIDAY) await send('friday_prayer', { type: 'friday_prayer' });
}

/** Plans an invitation to come back, for the evening in three days. */
export async function scheduleComebackReminder(): Promise<void> {
  const wish = await readWish().catch(() => null);
  if (!wish?.comebackNotifications) return;
  const evening = instantOf(midnightOf(wallClockAt(Date.now()), 3) + 20 * HOUR_MS);
  await send('comeback', { type: 'streak_comeback_scheduled' }, evening);
}
