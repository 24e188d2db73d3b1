// No screen leads here: see "On no screen" in docs/lookup.md.
import { useEffect, useEffectEvent } from 'react';
import type { StoredRecord } from '@/storage/storedRecord';
import { generateUUID } from '@/platform/uuid';
import { MINUTE_MS } from '@/utils/wallClock';
import { useLater } from './useLater';

/** Weekdays from 0 for Sunday; times as HH:MM. */
export interface DndCustomSchedule {
  id: string;
  enabled: boolean;
  days: number[];
  startTime: string;
  endTime: string;
  [more: string]: unknown;
}

export interface DndModeState {
  isActive: boolean;
  /** ISO texts. */
  activatedAt: string | null;
  deactivateAt: string | null;
  activatedBy: 'manual' | 'prayer' | null;
}

export const INACTIVE: Readonly<DndModeState> = { isActive: false, activatedAt: null, deactivateAt: null, activatedBy: null };

/** What is kept of these modes is a convenience: a failing storage shows as the defaults. */
export function forgiving<T extends object>(record: StoredRecord<T>, defaults: Readonly<T>) {
  return {
    read: (): Promise<T> => record.read().catch(() => ({ ...defaults })),
    change: async (change: (current: T) => T): Promise<void> => {
      await record.update(change).catch(() => undefined);
    },
  };
}

/** A mode that ends by itself after some minutes, also when the app was closed meanwhile. */
export function useTimedMode<T extends DndModeState>(
  { read, change }: ReturnType<typeof forgiving<T>>,
  inactive: Readonly<T>,
  onEnd?: () => Promise<void>,
) {
  const later = useLater();

  const deactivate = async (): Promise<void> => {
    later.cancel();
    await onEnd?.();
    await change(() => ({ ...inactive }));
  };
  const activate = async (minutes: number, more: Partial<T>): Promise<void> => {
    const now = Date.now();
    const end = now + minutes * MINUTE_MS;
    const times = { activatedAt: new Date(now).toISOString(), deactivateAt: new Date(end).toISOString() };
    await change(() => ({ ...inactive, ...more, ...times, isActive: true }));
    later.plan(end - Date.now(), () => void deactivate());
  };
  /** Milliseconds until the end; null while the mode is off or has none. */
  const getTimeLeft = async (): Promise<number | null> => {
    const { isActive, deactivateAt } = await read();
    return isActive && deactivateAt ? Date.parse(deactivateAt) - Date.now() : null;
  };

  const resume = useEffectEvent(async () => {
    const left = await getTimeLeft();
    if (left === null) return;
    if (left > 0) later.plan(left, () => void deactivate());
    else await deactivate();
  });
  useEffect(() => void resume(), []);

  return {
    activate,
    deactivate,
    isActive: async (): Promise<boolean> => {
      const left = await getTimeLeft();
      if (left !== null && left <= 0) {
        await deactivate();
        return false;
      }
      return (await read()).isActive;
    },
    getRemainingMinutes: async (): Promise<number> => Math.max(0, Math.ceil(((await getTimeLeft()) ?? 0) / MINUTE_MS)),
  };
}

/** The user's own hours among the settings of such a mode. */
export function customSchedules<T extends { customSchedules: DndCustomSchedule[] }>(change: (change: (settings: T) => T) => Promise<void>) {
  const rewrite = (next: (schedules: DndCustomSchedule[]) => DndCustomSchedule[]) =>
    change((settings) => ({ ...settings, customSchedules: next(settings.customSchedules) }));
  return {
    addCustomSchedule: (schedule: Omit<DndCustomSchedule, 'id'>) =>
      rewrite((schedules) => [...schedules, { ...schedule, id: `schedule-${Date.now()}-${generateUUID().slice(0, 8)}` } as DndCustomSchedule]),
    removeCustomSchedule: (id: string) => rewrite((schedules) => schedules.filter((one) => one.id !== id)),
    toggleCustomSchedule: (id: string, enabled: boolean) =>
      rewrite((schedules) => schedules.map((one) => (one.id === id ? { ...one, enabled } : one))),
  };
}
