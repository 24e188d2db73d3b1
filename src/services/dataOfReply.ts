import { isRecord, readText } from '@/utils/json';

/** A reply's data. Where the backend refuses, throws its reason, or `failure` if it gives none. */
export function dataOfReply(reply: unknown, failure: string): unknown {
  if (isRecord(reply) && reply.success === true) return reply.data;
  const error = isRecord(reply) ? reply.error : undefined;
  throw new Error(readText(isRecord(error) ? error.message : error) ?? failure);
}
