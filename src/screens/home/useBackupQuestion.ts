import { useEffect, useEffectEvent } from 'react';
import { useUserActions, useUserState } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { showAlert } from '@/platform/alerts';
import { onForeground } from '@/platform/lifecycle';
import { isMobileDataInQuestion, syncSettings } from '@/services/account/syncSettings';

/** Members who never have Wi-Fi would never be backed up: they are asked once whether mobile data will do. */
export function useBackupQuestion(mayAsk: boolean): void {
  const { t } = useTranslation();
  const { isGuest, lastSyncTime, isSyncing } = useUserState();
  const { syncPreferences } = useUserActions();

  const allow = async () => {
    await syncSettings.update((settings) => ({ ...settings, wifiOnly: false }));
    await syncPreferences();
  };
  const ask = useEffectEvent(async () => {
    if (!(await isMobileDataInQuestion(lastSyncTime))) return;
    const { findUnsaved } = await import('@/services/account/accountBackup/unsaved');
    if ((await findUnsaved()).length === 0) return;
    await syncSettings.update((settings) => ({ ...settings, isMobileDataSettled: true }));
    showAlert(t('syncScreen.mobileDataTitle'), t('syncScreen.mobileDataMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.allow'), onPress: () => void allow().catch(() => undefined) },
    ]);
  });

  const isAsker = mayAsk && !isGuest && !isSyncing;
  useEffect(() => {
    if (!isAsker) return;
    const tryAsking = () => void ask().catch(() => undefined);
    const task = runAfterInteractions(tryAsking);
    const stop = onForeground(tryAsking);
    return () => {
      task.cancel();
      stop();
    };
  }, [isAsker]);
}
