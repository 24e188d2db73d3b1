const HELD_UP_MS = 1000;
const SECOND_LOOK_MS = 2000;

/**
 * Calls back once the time for an answer is over; returns what calls it off. While the app is held up, by its own work or
 * behind another one, an answer can come that it hasn't read when its overdue timers fire: then there is a second look.
 */
export function onTimeUp(timeoutMs: number, callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = (ms: number) => {
    const due = Date.now() + ms;
    timer = setTimeout(() => (Date.now() - due > HELD_UP_MS ? wait(SECOND_LOOK_MS) : callback()), ms);
    // Only Node has this: a test run would wait for the time-outs of all replies.
    (timer as { unref?: () => void }).unref?.();
  };
  wait(timeoutMs);
  return () => clearTimeout(timer);
}
