import { setImmediate as otherRequests } from 'node:timers/promises';
import type { Ctx } from './context.ts';

let last: Promise<unknown> = Promise.resolve();

/** Comes for one after another, with all other requests in between. Work that takes long waits for it: somebody may ask for a hundred at once. */
export function turn(): Promise<unknown> {
  last = last.then(() => otherRequests());
  return last;
}

export async function inTurn(_: Ctx, next: () => Promise<void>) {
  await turn();
  await next();
}
