import { requireOptionalNativeModule } from 'expo';

// The countdown on the lock screen is drawn by a native module that comes from outside this project.

export interface PrayerActivityPayload {
  prayerName: string;
  /** HH:MM, as is `nextPrayerTime`. */
  prayerTime: string;
  nextPrayerName: string;
  nextPrayerTime: string;
  city: string;
  /** The name of a system symbol. */
  prayerIcon: string;
  /** In seconds since 1970: until then the countdown runs by itself. */
  endTimestamp: number;
}

interface IftarActivityPayload {
  iftarTime: string;
  sahurTime: string;
  ramadanDay: number;
  totalDays: number;
  city: string;
  endTimestamp: number;
  language: string;
}

interface CumaActivityPayload {
  prayerTime: string;
  city: string;
  endTimestamp: number;
  language: string;
}

type ActivityId = string | null;

interface LiveActivityModule {
  areActivitiesEnabled(): boolean;
  startPrayerActivity(...values: (string | number)[]): Promise<ActivityId>;
  updatePrayerActivity(...values: unknown[]): Promise<void>;
  startIftarActivity(...values: (string | number)[]): Promise<ActivityId>;
  updateIftarActivity(...values: unknown[]): Promise<void>;
  startCumaActivity(...values: (string | number)[]): Promise<ActivityId>;
  endAllActivities(): Promise<void>;
}

const native = requireOptionalNativeModule<LiveActivityModule>('LiveActivityModule');

/** Null where the module is missing or fails. */
async function ask<T>(call: (module: LiveActivityModule) => Promise<T>): Promise<T | null> {
  try {
    return (native && (await call(native))) ?? null;
  } catch {
    return null;
  }
}

export function areActivitiesEnabled(): boolean {
  try {
    return native?.areActivitiesEnabled() === true;
  } catch {
    return false;
  }
}

export const startPrayerActivity = (payload: PrayerActivityPayload): Promise<ActivityId> => {
  const { prayerName, prayerTime, nextPrayerName, nextPrayerTime, city, prayerIcon, endTimestamp } = payload;
  return ask((module) => module.startPrayerActivity(prayerName, prayerTime, nextPrayerName, nextPrayerTime, city, prayerIcon, endTimestamp));
};

export const startIftarActivity = (payload: IftarActivityPayload): Promise<ActivityId> => {
  const { iftarTime, sahurTime, ramadanDay, totalDays, city, endTimestamp, language } = payload;
  return ask((module) => module.startIftarActivity(iftarTime, sahurTime, ramadanDay, totalDays, city, endTimestamp, language));
};

export const startCumaActivity = ({ prayerTime, city, endTimestamp, language }: CumaActivityPayload): Promise<ActivityId> =>
  ask((module) => module.startCumaActivity(prayerTime, city, endTimestamp, language));

export const updatePrayerActivity = async (id: unknown, state: unknown): Promise<void> =>
  void (await ask((module) => module.updatePrayerActivity(id, state)));

export const updateIftarActivity = async (id: unknown, state: unknown, more: unknown): Promise<void> =>
  void (await ask((module) => module.updateIftarActivity(id, state, more)));

export const endAllActivities = async (): Promise<void> => void (await ask((module) => module.endAllActivities()));
