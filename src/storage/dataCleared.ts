import { storage } from '@/platform/storage';
import { createSignal } from '@/utils/signal';

const cleared = createSignal<[keys?: readonly string[]]>();

/**
 * Called when the user deletes what is stored under a key: forget what is held of it and drop pending writes, or it
 * comes back. Returns the way to stop.
 */
export const onDataCleared = (key: string, forget: () => void) =>
  cleared.subscribe((keys) => {
    if (!keys || keys.includes(key)) forget();
  });

/** Call this before the keys are removed; without keys it means that everything goes. */
export const announceDataCleared = cleared.emit;

/** Removes records for good: whoever holds one in memory forgets it first. */
export async function clearRecords(keys: readonly string[]): Promise<void> {
  announceDataCleared(keys);
  await storage.removeMany(keys);
}
