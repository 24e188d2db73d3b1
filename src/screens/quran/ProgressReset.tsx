import { useState } from 'react';
import { MemoryResetSheet } from '@/components/quran/memory/MemoryResetSheet';
import { ProgressOptionsSheet, type WideScope } from '@/components/quran/memory/ProgressOptionsSheet';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { deletePositions } from '@/services/account/deletions';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { useProgressStore } from '@/stores/progressStore';

interface ProgressResetProps {
  visible: boolean;
  onClose: () => void;
  /** After something was deleted. */
  onReset: () => void;
}

/** Asks what to delete, asks once more, and deletes just that. */
export function ProgressReset({ visible, onClose, onReset }: ProgressResetProps) {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const [scope, setScope] = useState<WideScope>('everything');
  const [isAsking, setAsking] = useState(false);

  const reset = (chosen: WideScope) => {
    useProgressStore.getState().resetProgress(chosen);
    if (chosen === 'everything' || chosen === 'allSurahs') void deletePositions().catch(() => undefined);
    // The dialog for "everything" names the bookmarks, too.
    if (chosen === 'everything') useBookmarkStore.getState().removeAllBookmarks();
    requestAnimationFrame(onReset);
    showToast(t('quran.resetSuccess'), 'success');
  };
  return (
    <>
      <ProgressOptionsSheet
        visible={visible}
        onClose={onClose}
        onSelect={(chosen) => {
          setScope(chosen);
          setAsking(true);
        }}
        title={t('quran.progressOptions')}
        cancelLabel={t('common.cancel')}
        options={{
          allSurahsTitle: t('quran.resetAllSurahs'),
          allSurahsDesc: t('quran.resetAllSurahsDesc'),
          allJuzzesTitle: t('quran.resetAllJuzzes'),
          allJuzzesDesc: t('quran.resetAllJuzzesDesc'),
          allPagesTitle: t('quran.resetAllPages'),
          allPagesDesc: t('quran.resetAllPagesDesc'),
          everythingTitle: t('quran.resetEverything'),
          everythingDesc: t('quran.resetEverythingDesc'),
        }}
      />
      <MemoryResetSheet
        visible={isAsking}
        onClose={() => setAsking(false)}
        onConfirm={reset}
        scope={scope}
        titleLabel={t(`quran.resetTitle_${scope}`)}
        messageLabel={t(`quran.resetMessage_${scope}`)}
        confirmLabel={t('quran.resetConfirm')}
        cancelLabel={t('common.cancel')}
      />
    </>
  );
}
