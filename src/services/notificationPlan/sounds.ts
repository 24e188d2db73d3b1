import type { NotificationSettingsRecord } from '@/constants/notificationSettings';
import { NOTIFICATION_SOUND_FILE_NAMES } from '@/constants/sounds';
import { CHANNEL_IDS, type ChannelId } from '@/services/notificationChannels';
import { isTrackedPrayer, type PrayerKey } from '@/utils/prayerNames';
import type { NotificationSound } from './types';

const fileOf = (id: string | undefined, fallback: string) =>
  NOTIFICATION_SOUND_FILE_NAMES[id || fallback] ?? NOTIFICATION_SOUND_FILE_NAMES[fallback];

/** What sounds when a prayer begins. */
export function adhanSound(settings: NotificationSettingsRecord, prayer?: PrayerKey): NotificationSound {
  const channel = CHANNEL_IDS.PRAYER_TIMES;
  if (settings.silentMode) return { channel, isSilent: true };
  const tone = { channel, file: fileOf(settings.prayerNotificationSound, 'prayer_time') };
  if (settings.prayerSoundType === 'notification') return tone;
  const { selectedSoundPerPrayer: chosen, selectedSound } = settings;
  const own = prayer && chosen[prayer];
  const id = own || chosen.default || selectedSound || 'adhan';
  if (id === 'silent') return { channel, isSilent: true };
  // Nobody is called to prayer at sunrise.
  return prayer && !isTrackedPrayer(prayer) && !own ? tone : { channel, file: fileOf(id, 'adhan') };
}

/** What sounds with everything else: the tone that the settings show. Ramadan has its own sound. */
export function toneSound(settings: NotificationSettingsRecord, channel: ChannelId): NotificationSound {
  if (settings.silentMode) return { channel, isSilent: true };
  return channel === CHANNEL_IDS.RAMADAN ? { channel } : { channel, file: fileOf(settings.notificationSound, 'prayer_reminder') };
}

/** What sounds with messages that nobody needs to hear: someone who wants no adhan hears none of them either. */
export function messageSound(settings: NotificationSettingsRecord, channel: ChannelId): NotificationSound {
  return settings.selectedSound === 'silent' ? { channel, isSilent: true } : toneSound(settings, channel);
}
