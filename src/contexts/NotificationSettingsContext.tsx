import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { NotificationSettingsRecord, PrayerNotificationSetting } from '@/constants/notificationSettings';
import { i18n } from '@/i18n';
import { createNotificationSettingsKeeper } from '@/services/notificationSettingsKeeper';
import type { PrayerKey } from '@/utils/prayerNames';
import { useToast } from './ToastContext';

export interface NotificationSettingsContextValue {
  /** The defaults until the stored ones have been read. */
  settings: NotificationSettingsRecord;
  isLoading: boolean;
  isSaving: boolean;
  /** The last change is on view, but wasn't kept. */
  hasFailed: boolean;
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

/** Tells on any screen that a change wasn't kept: its switch shows it as made. */
export function UnsavedSettingsNotice(): null {
  const { hasFailed } = useNotificationSettings();
  const { showToast } = useToast();
  useEffect(() => {
    if (hasFailed) showToast(i18n.t('toasts.error'), 'error');
  }, [hasFailed, showToast]);
  return null;
}
