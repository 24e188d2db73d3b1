import { INITIAL_SETTINGS, type NotificationSettingsRecord } from '@/constants/notificationSettings';
import { notificationSettingsRecord } from '../notificationSettings';
import { isSame } from './accountBackup/joining';

/** What an account holds of its member's settings, as other phones have stored them. */
export interface AccountSettings {
  calculationMethod?: unknown;
  madhab?: unknown;
  language?: unknown;
  colorScheme?: unknown;
  notificationSettings?: unknown;
  quranSettings?: unknown;
  plainSettings?: unknown;
}

type Restore = (settings: AccountSettings) => Promise<void>;

const restorers = new Set<Restore>();

/** Called after a sign-in: takes over what nobody has chosen on this phone yet. Returns the way to stop. */
export function onAccountSettings(restore: Restore): () => void {
  restorers.add(restore);
  return () => void restorers.delete(restore);
}

export async function restoreSettings(settings: AccountSettings): Promise<void> {
  await Promise.allSettled([...restorers].map((restore) => restore(settings)));
}

/** Those of another phone's settings that are still as at first on this one. */
export function unchosenOf<T extends object>(defaults: T, mine: T, theirs: Partial<T>): Partial<T> {
  const names = (Object.keys(defaults) as (keyof T)[]).filter(
    (name) => theirs[name] !== undefined && isSame(mine[name], defaults[name]) && !isSame(theirs[name], defaults[name]),
  );
  return Object.fromEntries(names.map((name) => [name, theirs[name]])) as Partial<T>;
}

/** What makes a phone ring, or keeps it quiet, stays with it: people silence a tablet so that their phone rings alone. */
const OF_EACH_PHONE = [
  'globalEnabled',
  'prayers',
  'silentMode',
  'dndEnabled',
  'dndStartTime',
  'dndEndTime',
  'volumeSchedule',
  'womenModeEnabled',
] as const satisfies readonly (keyof NotificationSettingsRecord)[];

/** Of the notification settings of another phone, what comes along to this one. */
function comingAlong(theirs: NotificationSettingsRecord): Partial<NotificationSettingsRecord> {
  const isHeard = (sound: string) => sound !== 'silent';
  const { selectedSound, selectedSoundPerPrayer, ...others } = theirs;
  const heard = Object.entries(selectedSoundPerPrayer).filter(([, sound]) => isHeard(sound));
  return {
    ...Object.fromEntries(Object.entries(others).filter(([name]) => !OF_EACH_PHONE.some((kept) => kept === name))),
    ...(isHeard(selectedSound) && { selectedSound }),
    selectedSoundPerPrayer: { ...INITIAL_SETTINGS.selectedSoundPerPrayer, ...Object.fromEntries(heard) },
  };
}

/** What an account has for the notification settings of this phone. */
export function notificationSettingsFrom(account: AccountSettings, mine: NotificationSettingsRecord): Partial<NotificationSettingsRecord> {
  const theirs = notificationSettingsRecord.parse(account.notificationSettings);
  return theirs ? unchosenOf(INITIAL_SETTINGS, mine, comingAlong(theirs)) : {};
}
