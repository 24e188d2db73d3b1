import type { MiddlewareHandler } from 'hono';

const THIRTY_DAYS_S = 30 * 24 * 60 * 60;

/**
 * For texts that hardly ever change: phones and browsers keep them, and so have them offline.
 * When they do change, the app asks for another "_v".
 */
export const keptByReaders: MiddlewareHandler = async (c, next) => {
  await next();
  if (c.res.ok) c.header('Cache-Control', `public, max-age=${THIRTY_DAYS_S}`);
};

/**
 * For what belongs to one person: whoever uses the same browser or proxy next must not find it there. And for replies that
 * tell the time.
 */
export const keptByNobody: MiddlewareHandler = async (c, next) => {
  await next();
  c.header('Cache-Control', 'no-store');
};
