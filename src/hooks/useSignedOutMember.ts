import { useIsGuest } from '@/contexts/UserContext';
import { findSignedOutMember, readSignedOutMember, type SignedOutMember } from '@/services/account/signedOutMember';
import { useAnswer } from './useAnswer';

/** The member whose records a guest's phone holds, since they have signed out here; null where there is none. */
export function useSignedOutMember(): SignedOutMember | null {
  const { answer } = useAnswer(
    useIsGuest() || null,
    async () => ({ member: await findSignedOutMember() }),
    async () => ({ answer: { member: await readSignedOutMember() }, isEnough: false }),
  );
  return answer?.member ?? null;
}
