export interface DeferredTask {
  cancel(): void;
}

// A busy start must not hold deferred work back for ever.
const LATEST_MS = 1500;

type IdleScheduler = {
  requestIdleCallback?: (callback: () => void, options: { timeout: number }) => unknown;
  cancelIdleCallback?: (handle: never) => void;
};

/**
 * Runs work that can wait once the device has a quiet moment, at the latest after a second and a half.
 * Endless animations don't hold it back. `cancel` does nothing once the work has begun.
 */
export function runAfterInteractions(work: () => void): DeferredTask {
  const { requestIdleCallback, cancelIdleCallback } = globalThis as IdleScheduler;
  if (requestIdleCallback && cancelIdleCallback) {
    const handle = requestIdleCallback(work, { timeout: LATEST_MS });
    return { cancel: () => cancelIdleCallback(handle as never) };
  }
  const timer = setTimeout(work, 1);
  return { cancel: () => clearTimeout(timer) };
}
