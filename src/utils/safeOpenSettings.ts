import { i18n } from '@/i18n';
import { runAfterInteractions } from '@/platform/afterInteractions';
import { showAlert } from '@/platform/alerts';
import { openAppSettings } from '@/platform/appSettings';

/** Opens the app's page in the system settings, or tells the user to. Never rejects. */
export async function safeOpenSettings(): Promise<void> {
  await new Promise<void>((resolve) => {
    runAfterInteractions(resolve);
  });
  try {
    await openAppSettings();
  } catch {
    showAlert(i18n.t('alerts.openSettingsFailedTitle'), i18n.t('alerts.openSettingsFailedMessage'), [
      { text: i18n.t('common.ok') },
    ]);
  }
}
