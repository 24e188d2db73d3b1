import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { DAY_MS } from '@/utils/wallClock';

const STATE_KEY = '@kestrun_women_mode_state';
/** Says the same as the state's `isActive`, for installations that have no state yet. */
const MIRROR_KEY = '@kestrun_women_mode';
const USUAL_DAYS = 7;

/**
 * The instant from which prayers are announced again: 0 unless women's mode is on, infinity while only the user can
 * end it. A mode that ends by itself must end for the plan, too, which may outlive it unseen.
 */
export async function readWomenModeEnd(now = Date.now()): Promise<number> {
  try {
    const [stored, mirror] = await storage.getMany([STATE_KEY, MIRROR_KEY]);
    if (stored === null || stored === undefined) return mirror === 'true' ? Infinity : 0;
    const state = parseJson(stored);
    if (!isRecord(state) || state.isActive !== true) return 0;
    const start = typeof state.startDate === 'string' ? Date.parse(state.startDate) : NaN;
    if (!state.autoDeactivate || Number.isNaN(start)) return Infinity;
    const end = start + (Number(state.expectedDuration) || USUAL_DAYS) * DAY_MS;
    if (end <= now) await storage.setItem(MIRROR_KEY, 'false');
    return end;
  } catch {
    return 0;
  }
}
