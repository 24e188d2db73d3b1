// No screen leads here: see "On no screen" in docs/lookup.md.
import { generateUUID } from '@/platform/uuid';
import { CHANNEL_IDS } from '@/services/notificationChannels';
import { formatMessage, getRamadanMessages, type RamadanKey } from '@/services/notificationMessages';
import { loadNotificationSettings } from '@/services/notificationSettings';
import { addMinutes } from '@/utils/timeHelpers';
import { instantOf, midnightOf, parseTimeOfDay, wallClockAt } from '@/utils/wallClock';
import { deliver } from './deliver';
import { messageSound } from './sounds';
import type { NotificationData } from './types';

// Single reminders for today, by the device's clock. The next plan, which has Ramadan's own, takes them away.

/** Resolves to the notification's id; null if its moment is over or the phone refuses it. */
async function remindBefore(time: string, minutes: number, key: RamadanKey, data: NotificationData): Promise<string | null> {
  const timeOfDay = parseTimeOfDay(time);
  if (timeOfDay === undefined) return null;
  const begin = new Date(instantOf(midnightOf(wallClockAt(Date.now())) + timeOfDay));
  const at = addMinutes(begin, -minutes).getTime();
  if (at <= Date.now()) return null;
  try {
    const id = generateUUID();
    const sound = messageSound(await loadNotificationSettings(), CHANNEL_IDS.RAMADAN);
    await deliver({ id, at, ...formatMessage(getRamadanMessages()[key], { saat: time }), data, ...sound });
    return id;
  } catch {
    return null;
  }
}

export function scheduleSahurNotification(imsakTime: string, minutesBefore = 30): Promise<string | null> {
  const step = ([60, 30] as const).find((minutes) => minutesBefore >= minutes) ?? 10;
  return remindBefore(imsakTime, minutesBefore, `sahur_${step}`, { type: 'sahur', imsakTime });
}

export function scheduleIftarNotification(aksamTime: string, minutesBefore = 15): Promise<string | null> {
  const step = ([30, 15] as const).find((minutes) => minutesBefore >= minutes) ?? 5;
  return remindBefore(aksamTime, minutesBefore, `iftar_${step}`, { type: 'iftar', aksamTime });
}
