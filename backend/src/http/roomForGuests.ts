import type { Limits } from '../accounts/limits.ts';
import type { Records } from '../records/records.ts';
import type { Ctx } from './context.ts';
import { deviceOf } from './device.ts';

/** Anybody can invent phones: what guests leave here in a day has an end. Only what their records grow by counts. */
export const roomForGuests = (records: Records, limits: Limits) => async (c: Ctx, next: () => Promise<void>) => {
  if (c.var.session || c.req.method === 'GET') return next();
  const phone = deviceOf(c);
  const sent = Buffer.byteLength(await c.req.text());
  const takeBack = await limits.countBytes(c, sent);
  const before = records.sizeOf(phone);
  await next();
  await takeBack(sent - Math.max(0, records.sizeOf(phone) - before));
};
