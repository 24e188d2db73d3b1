import { isRecord, readText } from '@/utils/json';

/** What the backend has sent, whatever the status says. Throws its reason where it refuses, or the given text if it has none. */
export function dataOfReply(reply: unknown, failure: string): unknown {
  if (isRecord(reply) && reply.success === true) return reply.data;
  const error = isRecord(reply) ? reply.error : undefined;
  throw new Error(readText(isRecord(error) ? error.message : error) ?? failure);
}
