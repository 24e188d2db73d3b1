const TRIES = 3;
const FIRST_PAUSE_MS = 500;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Tries something up to three times, after half a second and a whole one; then it fails as the last time. */
export async function retry<T>(attempt: () => Promise<T>, wait = pause): Promise<T> {
  for (let failures = 1; ; failures++) {
    try {
      return await attempt();
    } catch (error) {
      if (failures === TRIES) throw error;
      await wait(FIRST_PAUSE_MS * 2 ** (failures - 1));
    }
  }
}
