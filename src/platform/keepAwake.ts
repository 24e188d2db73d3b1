import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Keeps the display on; returns the way to stop. A device that refuses lets it go dark as ever. */
export function keepAwake(reason: string): () => void {
  const begun = activateKeepAwakeAsync(reason).catch(() => {});
  return () => void begun.then(() => deactivateKeepAwake(reason)).catch(() => {});
}
