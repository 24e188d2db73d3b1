import { readFile } from 'node:fs/promises';
import { Hono } from 'hono';
import { getMimeType } from 'hono/utils/mime';
import type { Env } from '../http/context.ts';

const FOLDER = new URL('../../data/share-photos/', import.meta.url);

/** The backgrounds of shared texts, and the list of them that the app chooses from. */
export const sharePhotosRoutes = new Hono<Env>().get('/:file{[a-z0-9-]+\\.(webp|json)}', async (c) => {
  const name = c.req.param('file');
  const file = await readFile(new URL(name, FOLDER)).catch(() => undefined);
  if (!file) return c.notFound();
  c.header('Content-Type', getMimeType(name));
  return c.body(new Uint8Array(file));
});
