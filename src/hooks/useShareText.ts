import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n/useTranslation';
import { shareText, type OutgoingText, type ShareOutcome } from '@/platform/sharing';

/** Shares a text, and says so where the browser could only copy it or nothing worked; never rejects. */
export function useShareText(): (text: OutgoingText) => Promise<ShareOutcome | 'failed'> {
  const { t } = useTranslation();
  const { showToast } = useToast();
  return async (text) => {
    const outcome = await shareText(text).catch(() => 'failed' as const);
    if (outcome === 'copied') showToast(t('dailyContentActions.copied'), 'success');
    if (outcome === 'failed') showToast(t('toasts.shareError'), 'error');
    return outcome;
  };
}
