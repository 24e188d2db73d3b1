import { useIsGuest } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import { oneWayBackup } from '@/services/account/oneWayBackup';
import { findSignedOutMember, readSignedOutMember } from '@/services/account/signedOutMember';
import { useStoredRecord } from '@/storage/useStoredRecord';
import { useAnswer } from './useAnswer';

/** What a guest is told of the records on their phone where a new account is no backup: whose they are, or that nobody has another copy. */
export function useGuestText(): string | undefined {
  const { t } = useTranslation();
  const isGuest = useIsGuest();
  const isOneWay = useStoredRecord(oneWayBackup);
  const { answer } = useAnswer(
    isGuest || null,
    async () => ({ member: await findSignedOutMember() }),
    async () => ({ answer: { member: await readSignedOutMember() }, isEnough: false }),
  );
  if (isGuest && isOneWay) return t('deviceData.notBackedUpWarning');
  return answer?.member ? t('profileScreen.dataOfMember', { email: answer.member.email ?? t('profileScreen.user') }) : undefined;
}
