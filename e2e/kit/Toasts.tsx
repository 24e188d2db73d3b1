/*
 * Offers one row for each of four toast types; a press shows the same translated text in that
 * type, so only the look differs between them.
 */
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';

export function Toasts() {
  const { t } = useTranslation();
  const { showToast } = useToast();
  return (
    <InsetGroupedSection>
      {(['success', 'error', 'warning', 'info'] as const).map((type) => (
        <SettingRow key={type} title={type} drillDown={{ onPress: () => showToast(t('settings.batteryOptTitle'), type) }} />
      ))}
    </InsetGroupedSection>
  );
}
