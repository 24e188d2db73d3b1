// No screen leads here: see "On no screen" in docs/lookup.md.
import { useEffect, useState } from 'react';
import type { VolumeSchedule } from '@/constants/notificationSettings';
import { soundService } from '@/services/soundService';
import { hourNow, MINUTE_MS } from '@/utils/wallClock';

const isNight = ({ enabled, dayStartHour, nightStartHour }: VolumeSchedule) => {
  const hour = hourNow();
  return enabled && (hour >= nightStartHour || hour < dayStartHour);
};

/** In percent. */
const volumeOf = (schedule: VolumeSchedule) => {
  if (!schedule.enabled) return 100;
  return isNight(schedule) ? schedule.nightVolume : schedule.dayVolume;
};

/** How loud previews play by day and by night, and what holds now. */
export function useVolumeScheduler() {
  const [settings, setSettings] = useState(() => soundService.getVolumeSchedule());
  const [now, setNow] = useState({ isNightMode: false, currentVolume: 100 });

  useEffect(() => {
    const look = () => setNow({ isNightMode: isNight(settings), currentVolume: volumeOf(settings) });
    look();
    const timer = setInterval(look, MINUTE_MS);
    return () => clearInterval(timer);
  }, [settings]);

  const refreshSettings = () => setSettings(soundService.getVolumeSchedule());
  useEffect(() => {
    // The service may still be reading what is stored.
    void soundService.loadVolumeSchedule().then(() => setSettings(soundService.getVolumeSchedule()));
  }, []);

  return {
    settings,
    ...now,
    updateSettings: async (schedule: VolumeSchedule): Promise<void> => {
      setSettings(schedule);
      try {
        await soundService.setVolumeSchedule(schedule);
      } catch {
        refreshSettings();
      }
    },
    /** 0 to 1 */
    getCurrentVolume: () => volumeOf(settings) / 100,
    isInNightMode: () => isNight(settings),
    refreshSettings,
  };
}

export default useVolumeScheduler;
