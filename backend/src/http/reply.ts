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

export const done = (c: Ctx, data: object = {}) => c.json({ success: true, data });

export const refused = (c: Ctx, status: ContentfulStatusCode, message: string) =>
  c.json({ success: false, error: { message } }, status);

export function failed(error: Error, c: Ctx) {
  if (error instanceof Refusal) return refused(c, error.status, error.message);
  console.error(error);
  return refused(c, 500, 'Something went wrong in the backend');
}
