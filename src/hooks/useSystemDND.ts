// No screen leads here: see "On no screen" in docs/lookup.md.
import { createSettingsRecord } from '@/storage/settingsRecord';
import { PRAYER_KEYS, type PrayerKey } from '@/utils/prayerNames';
import { getCurrentTimeInTimezone, getTodayInTimezone } from '@/utils/timezone';
import { useDNDMode } from './useDNDMode';
import { customSchedules, type DndCustomSchedule, forgiving, INACTIVE, type DndModeState, useTimedMode } from './useTimedMode';

export interface SystemDndSettings {
  enabled: boolean;
  autoActivateOnPrayer: boolean;
  durationMinutes: number;
  perPrayer: Partial<Record<PrayerKey, boolean>>;
  iosFocusEnabled: boolean;
  iosFocusConfig: Record<string, boolean | string>;
  androidDNDEnabled: boolean;
  androidDNDConfig: Record<string, boolean | string>;
  customSchedules: DndCustomSchedule[];
  autoDeactivateTimer: number;
}

export interface SystemDndState extends DndModeState {
  platform: 'android' | 'none';
  focusModeActive: boolean;
}

export const DEFAULT_SYSTEM_DND_SETTINGS: Readonly<SystemDndSettings> = {
  enabled: true,
  autoActivateOnPrayer: true,
  durationMinutes: 15,
  perPrayer: Object.fromEntries(PRAYER_KEYS.map((key) => [key, true])),
  iosFocusEnabled: false,
  iosFocusConfig: {
    enabled: false,
    focusModeName: 'Prayer Time',
    allowCalls: false,
    allowMessages: false,
    allowAlarms: true,
    allowReminders: true,
  },
  androidDNDEnabled: false,
  androidDNDConfig: {
    enabled: false,
    allowAlarms: true,
    allowMedia: false,
    allowReminders: false,
    allowCalls: false,
    allowMessages: false,
    priority: 'none',
  },
  customSchedules: [],
  autoDeactivateTimer: 15,
};

const OFF: Readonly<SystemDndState> = { ...INACTIVE, platform: 'none', focusModeActive: false };

const settings = forgiving(createSettingsRecord('@kestrun_system_dnd_settings', DEFAULT_SYSTEM_DND_SETTINGS), DEFAULT_SYSTEM_DND_SETTINGS);
const state = forgiving(createSettingsRecord<SystemDndState>('@kestrun_system_dnd_state', OFF), OFF);
const schedules = customSchedules(settings.change);

/** Stands where the phone's own do-not-disturb would be switched: the app doesn't touch that. */
const leavePhoneAlone = async (_config?: SystemDndSettings['androidDNDConfig']): Promise<void> => {};

async function getActiveSchedule(): Promise<DndCustomSchedule | null> {
  const { customSchedules: own } = await settings.read();
  const weekday = new Date(getTodayInTimezone()).getUTCDay();
  const time = getCurrentTimeInTimezone();
  const fits = ({ enabled, days, startTime, endTime }: DndCustomSchedule) =>
    enabled && days.includes(weekday) && startTime <= time && time < endTime;
  return own.find(fits) ?? null;
}

/** `useDNDMode` with settings of its own for the phone's do-not-disturb. */
export function useSystemDND() {
  const inner = useDNDMode();
  const mode = useTimedMode(state, OFF, async () => {
    await inner.deactivateDND();
    await leavePhoneAlone();
  });

  const activateSystemDND = async (minutes?: number, activatedBy: DndModeState['activatedBy'] = 'manual'): Promise<void> => {
    const { durationMinutes, androidDNDEnabled, androidDNDConfig } = await settings.read();
    const duration = minutes || durationMinutes;
    await inner.activateDND(duration, activatedBy);
    if (androidDNDEnabled) await leavePhoneAlone(androidDNDConfig);
    await mode.activate(duration, { activatedBy, platform: 'android' });
  };

  return {
    loadSettings: settings.read,
    saveSettings: (next: SystemDndSettings) => settings.change(() => next),
    activateIosFocusMode: leavePhoneAlone,
    activateAndroidDND: leavePhoneAlone,
    deactivateIosFocusMode: leavePhoneAlone,
    deactivateAndroidDND: leavePhoneAlone,
    activateSystemDND,
    deactivateSystemDND: mode.deactivate,
    onPrayerTime: async (prayer: PrayerKey): Promise<void> => {
      const { enabled, autoActivateOnPrayer, perPrayer, durationMinutes } = await settings.read();
      if (enabled && autoActivateOnPrayer && perPrayer[prayer]) await activateSystemDND(durationMinutes, 'prayer');
    },
    togglePrayerDND: (prayer: PrayerKey, isOn: boolean) =>
      settings.change((current) => ({ ...current, perPrayer: { ...current.perPrayer, [prayer]: isOn } })),
    ...schedules,
    getActiveSchedule,
    isSystemDNDActive: mode.isActive,
    getRemainingMinutes: mode.getRemainingMinutes,
    getSystemDNDState: state.read,
    DEFAULT_SYSTEM_DND_SETTINGS,
  };
}

export default useSystemDND;
