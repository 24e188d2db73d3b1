import { useToast } from '@/contexts/ToastContext';
import { useUserActions } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import { hapticMedium } from '@/utils/haptics';
import { DangerButton } from './DangerButton';

/** Asks first, and tells how it went. */
export function DeleteAccountButton({ onDeleted }: { onDeleted?: () => void }) {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const { deleteAccount } = useUserActions();

  const remove = async () => {
    hapticMedium();
    try {
      await deleteAccount();
    } catch {
      return showToast(t('toasts.error'), 'error');
    }
    showToast(t('securityScreen.accountDeleted'), 'success');
    onDeleted?.();
  };
  const ask = () =>
    showAlert(t('securityScreen.deleteAccountTitle'), t('securityScreen.deleteAccountMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('securityScreen.deleteAccountTitle'), style: 'destructive', onPress: remove },
    ]);

  return <DangerButton text={t('security.deleteAccount')} onPress={ask} />;
}
