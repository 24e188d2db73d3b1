import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { NotificationSettingsRecord, PrayerNotificationSetting } from '@/constants/notificationSettings';
import { createNotificationSettingsKeeper } from '@/services/notificationSettingsKeeper';
import type { PrayerKey } from '@/utils/prayerNames';

export interface NotificationSettingsContextValue {
  /** The defaults until the stored ones have been read. */
  settings: NotificationSettingsRecord;
  isLoading: boolean;
  isSaving: boolean;
  /** For what is on view alone: nothing is kept or planned. */
  setSettings: (settings: NotificationSettingsRecord) => void;
  /** Lays the fields over the settings. Like every change it is kept, and the coming week is planned by it. */
  updateSettings: (patch: Partial<NotificationSettingsRecord>) => void;
  togglePrayer: (id: PrayerKey) => void;
  updateAllPrayers: (patch: Partial<PrayerNotificationSetting>) => void;
}

const NotificationSettingsContext = createContext<NotificationSettingsContextValue | null>(null);

export function NotificationSettingsProvider({ children }: { children: ReactNode }) {
  const [{ store, start, ...operations }] = useState(createNotificationSettingsKeeper);
  const state = useStore(store);
  useEffect(() => start(), [start]);
  return <NotificationSettingsContext value={{ ...state, ...operations }}>{children}</NotificationSettingsContext>;
}

export function useNotificationSettings(): NotificationSettingsContextValue {
  const value = use(NotificationSettingsContext);
  if (!value) throw new Error('useNotificationSettings must be used within NotificationSettingsProvider');
  return value;
}
