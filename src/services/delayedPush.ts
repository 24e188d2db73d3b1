import { wait } from '@/utils/wait';

const QUIET_MS = 5000;

/**
 * Sends the newest of many changes to the backend once none has come for a while, and again after each of the
 * given waits if that fails. `cancel` is for what the user has deleted meanwhile.
 */
export function createDelayedPush<T>(send: (what: T) => Promise<void>, retryAfterMs: readonly number[] = []) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let generation = 0;

  const push = async (what: T) => {
    const mine = generation;
    for (const pauseMs of [...retryAfterMs, undefined]) {
      try {
        return await send(what);
      } catch {
        // The user sees what is on the phone, so this ends without a word.
        if (pauseMs === undefined) return;
        await wait(pauseMs);
        if (mine !== generation) return;
      }
    }
  };

  const cancel = () => {
    generation++;
    clearTimeout(timer);
  };
  const pushSoon = (what: T): void => {
    // Another try of an older change could arrive after this one.
    cancel();
    timer = setTimeout(() => void push(what), QUIET_MS);
  };
  return Object.assign(pushSoon, { cancel });
}
