import { isRecord } from '@/utils/json';
import { apiGet } from '../apiClient';
import { whoseRecords } from './whoseRecords';

export interface SignedOutMember {
  id: string;
  email: string | null;
}

/** Without an answer it exists. */
async function isGone(account: string): Promise<boolean> {
  const reply = await apiGet<unknown>(`/auth/accounts/${encodeURIComponent(account)}`).catch(() => undefined);
  return isRecord(reply) && reply.exists === false;
}

/**
 * Whose records a guest's phone holds, if those of a member who has signed out. Once their account no longer exists, the
 * records belong to whoever holds the phone.
 */
export async function findSignedOutMember(): Promise<SignedOutMember | null> {
  const { signedOut: id = null, email = null } = (await whoseRecords.read()) ?? {};
  if (id === null) return null;
  if (!(await isGone(id))) return { id, email };
  await (await import('./recordOwners')).disownRecords();
  return null;
}
