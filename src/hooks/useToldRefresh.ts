import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { hapticSuccess } from '@/utils/haptics';

/** For pulling a list down: what came is felt, and a failure is told, as the old list stays on show. */
export function useToldRefresh(reload: () => Promise<boolean>): () => Promise<void> {
  const { t } = useTranslation();
  const { showToast } = useToast();
  return async () => {
    if (await reload()) hapticSuccess();
    else showToast(t('common.errorMessage'), 'error');
  };
}
