import { wait } from './wait';

const TRIES = 3;
const FIRST_PAUSE_MS = 500;

/** Tries something up to three times, after half a second and a whole one; then it fails as the last time. */
export async function retry<T>(attempt: () => Promise<T>, pause = wait): Promise<T> {
  for (let failures = 1; ; failures++) {
    try {
      return await attempt();
    } catch (error) {
      if (failures === TRIES) throw error;
      await pause(FIRST_PAUSE_MS * 2 ** (failures - 1));
    }
  }
}
