import { setImmediate as otherRequests } from 'node:timers/promises';
import type { Ctx } from './context.ts';

/** Lets all other requests in between two of these, which take long: somebody may ask for a hundred at once. */
export function inTurn() {
  let last: Promise<unknown> = Promise.resolve();
  return async (_: Ctx, next: () => Promise<void>) => {
    last = last.then(() => otherRequests());
    await last;
    await next();
  };
}
