/*
 * Draws setting rows in many combinations: with and without icon, subtitle and value, with a
 * toggle, a drill-down or both, disabled, and with a title alone. Toggles write to local state and
 * drill-downs show a toast, so the effect of a press can be seen without a screen to open. Texts
 * come from translation keys and tile colours from the current scheme, so the rows follow both.
 */
import { useState } from 'react';
import { BellIcon, GlobeIcon, LocationIcon, MoonIcon } from '@/components/icons/Icons';
import { InsetGroupedSection, InsetSeparator, NotificationPreviewBanner, SettingRow } from '@/components/settings';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { resolve, system, tint } from '@/theme/tokens';

export function Rows() {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const { showToast } = useToast();
  // Shared by the silent mode row and the time zone row, so switching one also moves the other.
  // The adhan row shows a constant true instead, so its switch stays on whatever this state holds.
  const [silent, setSilent] = useState(false);
  const [vibration, setVibration] = useState(true);
  // Made anew in each render, since the background depends on the scheme; a tile without a colour
  // of its own, like the globe's, gets the primary tint.
  const tile = (element: React.ReactNode, color = tint.tintPrimary) => ({ element, backgroundColor: resolve(color, colorScheme) });
  // Returns a handler that shows the given name, which tells what was hit: "both" comes from the
  // drill-down half of the row that also has a toggle, and "never" would mean that a disabled row
  // had answered.
  const open = (name: string) => () => showToast(name);
  // The separator below a row with an icon keeps its default inset, and below a row without one it
  // gets 16.
  return (
    <>
      <InsetGroupedSection header={t('settings.prayerTimes')} footer={t('settings.batteryOptDesc')}>
        <SettingRow
          icon={tile(<LocationIcon size={16} />, system.systemBlue)}
          title={t('settings.location')}
          subtitle={t('settings.locationForPrayer')}
          drillDown={{ value: 'İstanbul', onPress: open('location') }}
        />
        <InsetSeparator />
        <SettingRow
          icon={tile(<GlobeIcon size={16} />)}
          title={t('settings.calculationMethod')}
          drillDown={{ value: t('settings.diyanet'), onPress: open('method') }}
        />
        <InsetSeparator />
        <SettingRow
          icon={tile(<BellIcon size={16} />, system.systemRed)}
          title={t('settings.notificationSettings')}
          drillDown={{ onPress: open('notifications') }}
        />
      </InsetGroupedSection>
      <InsetGroupedSection header={t('settings.soundHaptic')}>
        <SettingRow
          icon={tile(<MoonIcon size={16} />, system.systemIndigo)}
          title={t('settings.silentMode')}
          subtitle={t('settings.silentModeDesc')}
          toggle={{ value: silent, onToggle: setSilent }}
        />
        <InsetSeparator />
        <SettingRow title={t('settings.vibration')} toggle={{ value: vibration, onToggle: setVibration }} />
        <InsetSeparator inset={16} />
        <SettingRow
          title={t('settings.timezoneMode')}
          toggle={{ value: silent, onToggle: setSilent }}
          drillDown={{ value: t('settings.light'), onPress: open('both') }}
        />
        <InsetSeparator inset={16} />
        <SettingRow disabled title={t('settings.adhanSound')} toggle={{ value: true, onToggle: setSilent }} />
        <InsetSeparator inset={16} />
        <SettingRow disabled title={t('settings.language')} drillDown={{ value: t('settings.systemLanguage'), onPress: open('never') }} />
        <InsetSeparator inset={16} />
        <SettingRow title={t('settings.version')} />
      </InsetGroupedSection>
      <InsetGroupedSection header={t('notifSettings.sectionPreview')}>
        <NotificationPreviewBanner
          title={t('notifSettings.previewTitle')}
          body={t('notifSettings.previewBody')}
          actions={[t('notifSettings.previewActionPrayed'), t('notifSettings.previewActionRemind')]}
        />
      </InsetGroupedSection>
    </>
  );
}
