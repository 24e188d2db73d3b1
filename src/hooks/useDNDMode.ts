// No screen leads here: see "On no screen" in docs/lookup.md.
import { createSettingsRecord } from '@/storage/settingsRecord';
import { type PrayerKey, TRACKED_PRAYERS } from '@/utils/prayerNames';
import { customSchedules, type DndCustomSchedule, forgiving, INACTIVE, type DndModeState, useTimedMode } from './useTimedMode';

export interface DndModeSettings {
  enabled: boolean;
  /** Begins by itself with the chosen prayers. */
  autoDND: boolean;
  dndDurationMinutes: number;
  prayers: Partial<Record<PrayerKey, boolean>>;
  customSchedules: DndCustomSchedule[];
}

export const DEFAULT_DND_SETTINGS: Readonly<DndModeSettings> = {
  enabled: false,
  autoDND: true,
  dndDurationMinutes: 15,
  prayers: Object.fromEntries(TRACKED_PRAYERS.map((key) => [key, true])),
  customSchedules: [],
};

const settings = forgiving(createSettingsRecord('@kestrun_dnd_settings', DEFAULT_DND_SETTINGS), DEFAULT_DND_SETTINGS);
const state = forgiving(createSettingsRecord<DndModeState>('@kestrun_dnd_state', INACTIVE), INACTIVE);
const { addCustomSchedule, removeCustomSchedule } = customSchedules(settings.change);

/** Keeps account of a do-not-disturb time around the prayers. The phone itself stays as it is. */
export function useDNDMode() {
  const mode = useTimedMode(state, INACTIVE);

  const activateDND = async (minutes?: number, activatedBy: DndModeState['activatedBy'] = 'manual'): Promise<void> =>
    mode.activate(minutes || (await settings.read()).dndDurationMinutes, { activatedBy });

  return {
    loadSettings: settings.read,
    saveSettings: (next: DndModeSettings) => settings.change(() => next),
    activateDND,
    deactivateDND: mode.deactivate,
    onPrayerTime: async (prayer: PrayerKey): Promise<void> => {
      const { enabled, autoDND, prayers, dndDurationMinutes } = await settings.read();
      if (enabled && autoDND && prayers[prayer]) await activateDND(dndDurationMinutes, 'prayer');
    },
    isDNDActive: mode.isActive,
    getRemainingMinutes: mode.getRemainingMinutes,
    addCustomSchedule,
    removeCustomSchedule,
    DEFAULT_DND_SETTINGS,
  };
}

export default useDNDMode;
