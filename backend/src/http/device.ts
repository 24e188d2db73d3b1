import type { Ctx } from './context.ts';
import { Refusal } from './reply.ts';

/**
 * Whose records a request means. Only the header counts: some paths carry a device id too, and
 * reading that would open one device's records to another.
 */
export function deviceOf(c: Ctx): string {
  const id = c.req.header('X-Device-Id')?.trim();
  if (!id) throw new Refusal(400, 'The header X-Device-Id is missing');
  return id;
}
