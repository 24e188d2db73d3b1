import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n/useTranslation';
import { shareText, type OutgoingText, type ShareOutcome } from '@/platform/sharing';

/** Shares a text, and says so where the browser could only copy it. */
export function useShareText(): (text: OutgoingText) => Promise<ShareOutcome> {
  const { t } = useTranslation();
  const { showToast } = useToast();
  return async (text) => {
    const outcome = await shareText(text);
    if (outcome === 'copied') showToast(t('dailyContentActions.copied'), 'success');
    return outcome;
  };
}
