import type { Ctx } from './context.ts';

/** Sends bytes or the part of them that was asked for: players ask for parts when they seek. */
export function sendBytes(c: Ctx, bytes: Uint8Array) {
  c.header('Accept-Ranges', 'bytes');
  const [, start = '', end = ''] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!start && !end) return c.body(new Uint8Array(bytes));

  const size = bytes.length;
  // "-500" means the last 500 bytes.
  const first = start ? Number(start) : Math.max(0, size - Number(end));
  const last = start && end ? Math.min(Number(end), size - 1) : size - 1;
  if (first > last) return c.body(null, 416, { 'Content-Range': `bytes */${size}` });
  return c.body(new Uint8Array(bytes.subarray(first, last + 1)), 206, {
    'Content-Range': `bytes ${first}-${last}/${size}`,
  });
}
