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
