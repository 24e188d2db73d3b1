import { useIsGuest } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import { findSignedOutMember, readSignedOutMember } from '@/services/account/signedOutMember';
import { useAnswer } from './useAnswer';

/** Says whose records a guest's phone holds, where a member has signed out. */
export function useOwnerText(): string | undefined {
  const { t } = useTranslation();
  const { answer } = useAnswer(
    useIsGuest() || null,
    async () => ({ member: await findSignedOutMember() }),
    async () => ({ answer: { member: await readSignedOutMember() }, isEnough: false }),
  );
  return answer?.member ? t('profileScreen.dataOfMember', { email: answer.member.email ?? t('profileScreen.user') }) : undefined;
}
