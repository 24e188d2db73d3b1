import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { apiGet } from '../apiClient';
import { asideOf, SOMEBODY, whoseRecords } from './whoseRecords';

export interface SignedOutMember {
  id: string;
  email: string | null;
}

/** If the backend doesn't answer, the account counts as existing. */
async function isGone(account: string): Promise<boolean> {
  if (account === SOMEBODY) return false;
  const reply = await apiGet<unknown>(`/auth/accounts/${encodeURIComponent(account)}`).catch(() => undefined);
  return isRecord(reply) && reply.exists === false;
}

/** Whose records a guest's phone holds, if those of a member who has signed out. */
export async function readSignedOutMember(): Promise<SignedOutMember | null> {
  const { signedOut: id = null, email = null } = (await whoseRecords.read()) ?? {};
  return id === null ? null : { id, email };
}

/** The signed-out member whose records a guest's phone holds. If their account no longer exists, the records become the guest's. */
export async function findSignedOutMember(): Promise<SignedOutMember | null> {
  const member = await readSignedOutMember();
  if (!member || !(await isGone(member.id))) return member;
  await (await import('./recordOwners')).disownRecords();
  return null;
}

/**
 * The member who has signed out, if whoever signs in now may be the same person with another account. Two people who
 * share a phone are asked once: from then on something waits here for one of them.
 */
export async function findPossibleSelf(account: string): Promise<SignedOutMember | null> {
  const member = await findSignedOutMember();
  if (!member || member.id === account) return null;
  const aside = await storage.getItem(asideOf(account));
  return aside && parseJson(aside) ? null : member;
}
