import { useIsGuest } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import { oneWayBackup } from '@/services/account/oneWayBackup';
import { findSignedOutMember, readSignedOutMember } from '@/services/account/signedOutMember';
import { useStoredRecord } from '@/storage/useStoredRecord';
import { useAnswer } from './useAnswer';

/**
 * What a guest is told of the records on their phone where "an account would save them" is wrong: whose they are, after a
 * member has signed out, or that no account saves anything, with a backend that gives nothing back.
 */
export function useGuestText(): string | undefined {
  const { t } = useTranslation();
  const isGuest = useIsGuest();
  const isOneWay = useStoredRecord(oneWayBackup);
  const { answer } = useAnswer(
    isGuest || null,
    async () => ({ member: await findSignedOutMember() }),
    async () => ({ answer: { member: await readSignedOutMember() }, isEnough: false }),
  );
  const member = answer?.member;
  if (!isGuest || (!member && !isOneWay)) return undefined;
  const fate = t(isOneWay ? 'deviceData.notBackedUpWarning' : 'profileScreen.savedAtSignIn');
  return member ? `${t('profileScreen.dataOfMember', { email: member.email ?? t('profileScreen.user') })} ${fate}` : fate;
}
