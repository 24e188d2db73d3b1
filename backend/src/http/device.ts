import { accountOwner } from '../records/records.ts';
import type { Ctx } from './context.ts';
import { Refusal } from './reply.ts';

/** The app's own have 36 letters. */
const LONGEST_ID = 255;

/**
 * The phone that asks. Only the header counts: some paths carry a device id too, and reading that would open
 * one device's records to another. `otherwise` stands in for a header that the request needn't have.
 */
export function deviceOf(c: Ctx, otherwise?: unknown): string {
  const id = c.req.header('X-Device-Id')?.trim() || (typeof otherwise === 'string' && otherwise.trim());
  if (!id) throw new Refusal(400, 'The header X-Device-Id is missing');
  // Anybody may write this header, so it must never lead to an account's records.
  if (id.startsWith(accountOwner('')) || id.length > LONGEST_ID) throw new Refusal(400, 'This is no device id');
  return id;
}

/** Whose records a request means: the account's that is signed in, else the phone's. */
export const ownerOf = (c: Ctx): string =>
  c.var.session ? accountOwner(c.var.session.account) : deviceOf(c);
