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

const HOUR_MS = 60 * 60 * 1000;
/** An hour: whoever asks from ever other networks can't flood the log. */
const MOST_LINES = 100;
const noted = new Set<string>();
let notedFrom = 0;

/** Lets whoever hosts the backend know of a refusal (`docs/release.md`), once an hour. */
export function noteRefusal(kind: string, whose = '') {
  if (Math.abs(Date.now() - notedFrom) > HOUR_MS) {
    noted.clear();
    notedFrom = Date.now();
  }
  const line = `Refused: ${kind} ${whose}`.trim();
  if (noted.has(line) || noted.size >= MOST_LINES) return;
  noted.add(line);
  console.warn(line);
}

/** `compress` leaves short replies alone only if it knows their length: packing them is more work than all else, for nothing. */
export function json(c: Ctx, reply: object, status: ContentfulStatusCode = 200) {
  const text = JSON.stringify(reply);
  const headers = { 'Content-Type': 'application/json', 'Content-Length': String(Buffer.byteLength(text)) };
  return c.body(text, status, headers);
}

export const done = (c: Ctx, data: object = {}) => json(c, { success: true, data });

export function refused(c: Ctx, status: ContentfulStatusCode, message: string) {
  if (status === 413) noteRefusal(message);
  return json(c, { success: false, error: { message } }, status);
}

export function failed(error: Error, c: Ctx) {
  if (error instanceof Refusal) return refused(c, error.status, error.message);
  console.error(error);
  return refused(c, 500, 'Something went wrong in the backend');
}
