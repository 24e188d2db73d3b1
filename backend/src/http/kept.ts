import { every } from 'hono/combine';
import { compress } from 'hono/compress';
import type { MiddlewareHandler } from 'hono';

const THIRTY_DAYS_S = 30 * 24 * 60 * 60;

const forWeeks: MiddlewareHandler = async (c, next) => {
  await next();
  if (c.res.ok) c.header('Cache-Control', `public, max-age=${THIRTY_DAYS_S}`);
};

/**
 * For texts that hardly ever change: phones and browsers keep them, and so have them offline.
 * When they do change, the app asks for another "_v".
 */
export const keptByReaders = every(forWeeks, compress());
