import { createStore } from 'zustand/vanilla';
import { dayBefore } from '@/utils/isoDate';

/** The date that the prayer under way belongs to, as told last by a screen that knows the times. */
export const toldPrayerDate = createStore<string>()(() => '');

/** The date to mark prayers on: the device's own, or until dawn the one before, whose last prayer is still under way. */
export const trackedDate = (today: string, told = toldPrayerDate.getState()): string => (told === dayBefore(today) ? told : today);
