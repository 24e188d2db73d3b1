import { statfs } from 'node:fs/promises';
import type { DatabaseSync } from 'node:sqlite';
import type { Ctx } from '../http/context.ts';
import { done } from '../http/reply.ts';
import type { Records } from '../records/records.ts';

/** Of the disk. Whoever hosts the backend has to know while there is still some left. */
const LEAST_ROOM = 0.05;

/**
 * Answers whoever watches over the backend. A full disk, a lock and a deleted file all let reading go on, and the last
 * even takes what is written. Records in memory are nobody's: there the wrong backend was asked.
 */
export const health = (database: DatabaseSync, records: Records) => async (c: Ctx) => {
  const { bavail, blocks } = await statfs(database.location() ?? 'no file');
  records.write('health', 'heartbeat', { at: new Date().toISOString() });
  if (bavail < blocks * LEAST_ROOM) throw new Error('The disk is nearly full');
  return done(c);
};
