import { storage } from '@/platform/storage';
import { DAY_MS } from '@/utils/wallClock';

const QUIET_MS = 7 * DAY_MS;

/** Remembers that the user has closed a warning: it stays away for a week. Neither function rejects. */
export const createDismissal = (key: string) => ({
  isRecent: async (): Promise<boolean> => {
    const at = Number(await storage.getItem(key).catch(() => null));
    return at > 0 && Math.abs(Date.now() - at) < QUIET_MS;
  },
  note: (): Promise<void> => storage.setItem(key, String(Date.now())).catch(() => undefined),
});
