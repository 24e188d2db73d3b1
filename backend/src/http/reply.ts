import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Ctx } from './context.ts';

/** A request that is turned down; the message goes to the app as it stands. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;

  constructor(status: ContentfulStatusCode, message: string) {
    super(message);
    this.status = status;
  }
}

/** `compress` leaves short replies alone only if it knows their length: packing them is more work than all else, for nothing. */
export function json(c: Ctx, reply: object, status: ContentfulStatusCode = 200) {
  const text = JSON.stringify(reply);
  const headers = { 'Content-Type': 'application/json', 'Content-Length': String(Buffer.byteLength(text)) };
  return c.body(text, status, headers);
}

export const done = (c: Ctx, data: object = {}) => json(c, { success: true, data });

export const refused = (c: Ctx, status: ContentfulStatusCode, message: string) =>
  json(c, { success: false, error: { message } }, status);

export function failed(error: Error, c: Ctx) {
  if (error instanceof Refusal) return refused(c, error.status, error.message);
  console.error(error);
  return refused(c, 500, 'Something went wrong in the backend');
}
