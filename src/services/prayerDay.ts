import { createStore } from 'zustand/vanilla';
import { dayBefore } from '@/utils/isoDate';
import type { PrayerKey } from '@/utils/prayerNames';

interface ToldPrayer {
  /** The date that the prayer belongs to: before dawn still yesterday's. Empty until a screen has told. */
  date: string;
  prayer?: PrayerKey;
  /** By the times of the city that stands in for an unknown place. */
  isStandIn?: boolean;
  /** The phone has no times: the date is guessed. */
  isUnknown?: boolean;
}

/** The prayer under way, as told last by a screen that knows the times. */
export const toldPrayer = createStore<ToldPrayer>()(() => ({ date: '' }));

/** The date to mark prayers on: the device's own, or until dawn the one before, whose last prayer is still under way. */
export const trackedDate = (today: string, told = toldPrayer.getState().date): string => (told === dayBefore(today) ? told : today);
