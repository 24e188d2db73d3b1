/*
 * Receives the account's settings through a subscription and works through them one group after
 * another: calculation method, language, theme, plain keys, notifications, Quran settings. Each
 * group is checked for its form and for a choice already made on the phone, then handed to the
 * context, store or storage that keeps it.
 */
import { useEffect, useEffectEvent } from 'react';
import { parseMadhab, parseMethod } from '@/constants/calculationMethods';
import { useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { resolveDeviceLanguage, useLanguage } from '@/contexts/LanguageContext';
import { useNotificationSettings } from '@/contexts/NotificationSettingsContext';
import { readThemePreference, useThemeMode } from '@/contexts/ThemeContext';
import { readTimezoneMode, useTimezoneMode } from '@/contexts/TimezoneContext';
import { isLanguageCode } from '@/i18n/languages';
import { storage } from '@/platform/storage';
import { type AccountSettings, notificationSettingsFrom, onAccountSettings } from '@/services/account/accountSettings';
import { PLAIN_SETTINGS } from '@/services/guestDataMigration';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { setHapticsEnabled } from '@/utils/haptics';
import { isRecord, readText } from '@/utils/json';

/**
 * Imported on demand, so the store's module is loaded from here only when an account brings Quran
 * settings.
 */
const loadQuranStore = () => import('@/stores/quranStore');

/** Takes a member's settings over to a phone on which they haven't chosen any yet. */
function useAccountSettings(): void {
  const { adopt } = useCalculationMethod();
  const { language, setLanguagePreference } = useLanguage();
  const { setThemePreference } = useThemeMode();
  const { setTimezoneMode } = useTimezoneMode();
  const { settings: notifications, updateSettings } = useNotificationSettings();

  // An effect event sees the language and notification settings of the latest render, although the
  // subscription below is made just once.
  const restore = useEffectEvent(async (account: AccountSettings) => {
    await adopt({ method: parseMethod(account.calculationMethod), madhab: parseMadhab(account.madhab) });

    // The first run has stored the phone's language: that is no choice.
    const isChosen = language !== resolveDeviceLanguage();
    // With a phone set to `tr` and the app in `tr`, an account's `de` is taken over; had the app
    // been in `fr`, that would count as chosen and stay.
    if (!isChosen && isLanguageCode(account.language) && account.language !== language) await setLanguagePreference(account.language);

    const isFree = async (key: string) => (await storage.getItem(key)) === null;
    const theme = readThemePreference(account.colorScheme);
    if (theme !== 'system' && (await isFree(FIRST_RECORDS.theme))) await setThemePreference(theme);

    const plain = isRecord(account.plainSettings) ? account.plainSettings : {};
    for (const key of PLAIN_SETTINGS) {
      const choice = readText(plain[key]);
      // A key that storage already holds counts as chosen here, whatever its value.
      if (!choice || !(await isFree(key))) continue;
      // These two go through their setters, so that the running app follows at once; the remaining
      // keys are merely stored.
      if (key === FIRST_RECORDS.timezoneMode) await setTimezoneMode(readTimezoneMode(choice));
      else if (key === FIRST_RECORDS.haptics) await setHapticsEnabled(choice !== 'false');
      else await storage.setItem(key, choice);
    }

    const unchosen = notificationSettingsFrom(account, notifications);
    if (Object.keys(unchosen).length > 0) updateSettings(unchosen);

    if (isRecord(account.quranSettings) && isRecord(account.quranSettings.state)) {
      const { takeOverSettings } = await loadQuranStore();
      await takeOverSettings(account.quranSettings.state);
    }
  });
  useEffect(() => onAccountSettings(restore), []);
}

/**
 * A component without output, because the hooks need a place beneath the providers whose contexts
 * they use.
 */
export function AccountSettingsRestorer(): null {
  useAccountSettings();
  return null;
}
