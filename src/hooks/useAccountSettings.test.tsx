/*
 * Runs the restorer inside the real providers, with storage and the Quran store shared between
 * tests, and hands it account settings through `restoreSettings`. `open` mounts everything and
 * exposes both the values on show and the setters with which a test makes a choice of its own
 * first. The cases cover a phone without choices, a tablet's quiet settings that mustn't silence a
 * phone, and choices or malformed values that must leave the phone as it is.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { INITIAL_PRAYER_SETTINGS, INITIAL_SETTINGS } from '@/constants/notificationSettings';
import { CalculationMethodProvider, useCalculationMethod } from '@/contexts/CalculationMethodContext';
import { LanguageProvider, useLanguage } from '@/contexts/LanguageContext';
import { NotificationSettingsProvider, useNotificationSettings } from '@/contexts/NotificationSettingsContext';
import { ThemeProvider, useThemeMode } from '@/contexts/ThemeContext';
import { TimezoneProvider, useTimezoneMode } from '@/contexts/TimezoneContext';
import { storage } from '@/platform/storage';
import { restoreSettings } from '@/services/account/accountSettings';
import { useQuranStore } from '@/stores/quranStore';
import { AccountSettingsRestorer } from './useAccountSettings';

/**
 * Mixes good values with ones to be passed over: haptics is null, `other` is no known setting, and
 * `showMeal` is a text where the store holds a boolean. The first test therefore expects
 * `showMeal` to stay true and `other` to stay unstored.
 */
const account = {
  calculationMethod: 'mwl',
  madhab: 'shafi',
  language: 'de',
  colorScheme: 'dark',
  notificationSettings: { selectedSound: 'ezan_mekke', dailyContentTime: '07:00' },
  plainSettings: { '@kestrun_timezone_mode': 'device', '@kestrun_tasbih_click_sound': 'wood', '@kestrun_haptics': null, other: 'x' },
  quranSettings: { state: { arabicFontSize: 40, readingMode: 'mushaf', showMeal: 'yes' }, version: 2 },
};

/**
 * The restorer calls the hooks of all five contexts, so it has to sit beneath every provider.
 * Being a sibling of the children, it changes the same state that the test reads.
 */
const wrapper = ({ children }: { children: ReactNode }) => (
  <LanguageProvider>
    <ThemeProvider>
      <TimezoneProvider>
        <CalculationMethodProvider>
          <NotificationSettingsProvider>
            <AccountSettingsRestorer />
            {children}
          </NotificationSettingsProvider>
        </CalculationMethodProvider>
      </TimezoneProvider>
    </ThemeProvider>
  </LanguageProvider>
);

async function open() {
  const { result } = await renderHook(
    () => {
      const { method, madhab, picked, setMethod, suggest } = useCalculationMethod();
      const { settings, updateSettings } = useNotificationSettings();
      const { themePreference, setThemePreference } = useThemeMode();
      const { language, setLanguagePreference } = useLanguage();
      const { timezoneMode } = useTimezoneMode();
      const { arabicFontSize, readingMode, showMeal } = useQuranStore();
      const shown = {
        ...{ method, madhab, picked, themePreference, language, arabicFontSize, readingMode, showMeal },
        timezoneMode,
        ...{ sound: settings.selectedSound, contentTime: settings.dailyContentTime },
      };
      return { shown, settings, setMethod, suggest, updateSettings, setThemePreference, setLanguagePreference };
    },
    { wrapper },
  );
  // Lets the promises that the providers started on mounting settle, so that a test doesn't begin
  // amid their first loads.
  await act(async () => {});
  return result;
}

beforeEach(() => {
  // Keeps the tests off the network: whatever asks for something gets the error of a phone that is
  // offline.
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
});
afterEach(async () => {
  jest.restoreAllMocks();
  // The store lives in its module and outlasts each render, so a font size set in one test would
  // count as chosen in the next. The same goes for the stored keys removed below.
  useQuranStore.setState(useQuranStore.getInitialState());
  await storage.removeMany(await storage.getAllKeys());
});

it('takes over whatever nobody has chosen on this phone', async () => {
  const app = await open();
  // A suggestion isn't a pick: the account's `mwl` and `shafi` must still replace it and end up in
  // `picked`.
  await act(() => app.current.suggest({ method: 'diyanet', madhab: 'hanafi' }));
  await act(() => restoreSettings(account));
  expect(app.current.shown).toEqual({
    ...{ method: 'mwl', madhab: 'shafi', picked: { method: 'mwl', madhab: 'shafi' }, themePreference: 'dark', language: 'de' },
    timezoneMode: 'device',
    ...{ sound: 'ezan_mekke', contentTime: '07:00', arabicFontSize: 40, readingMode: 'mushaf', showMeal: true },
  });
  // The click sound isn't among the values on show, so only storage can prove that it was taken
  // over.
  expect(await storage.getMany(['calculation_method', '@kestrun_color_scheme', '@kestrun_selected_language', '@kestrun_tasbih_click_sound', 'other'])).toEqual(['mwl', 'dark', 'de', 'wood', null]);
});

// Each row is one way in which a tablet may be quiet. The row without an adhan silences the
// default sound too, which is why the per-prayer default is checked separately at the end.
it.each<[string, object]>([
  ['switched off', { globalEnabled: false }],
  ['on silent', { silentMode: true }],
  ['without an adhan', { selectedSound: 'silent', selectedSoundPerPrayer: { default: 'silent', ogle: 'ezan_mekke' } }],
  ['in quiet hours all day', { dndEnabled: true, dndStartTime: '00:00', dndEndTime: '23:59' }],
  ['with each prayer off', { prayers: INITIAL_PRAYER_SETTINGS.map((prayer) => ({ ...prayer, enabled: false })) }],
])('a phone goes on calling though the member’s tablet is %s', async (_, quiet) => {
  const app = await open();
  const before = app.current.settings;
  // The changed `notificationSound` comes along in each row. Its arrival shows that the restore
  // did run and held back only what would have silenced the phone.
  await act(() => restoreSettings({ notificationSettings: { ...INITIAL_SETTINGS, ...quiet, notificationSound: 'gentle' } }));
  expect(app.current.settings).toMatchObject({
    ...{ globalEnabled: true, silentMode: false, dndEnabled: false, selectedSound: 'adhan', notificationSound: 'gentle' },
    prayers: before.prayers,
  });
  expect(app.current.settings.selectedSoundPerPrayer.default).toBe('adhan');
});

it('leaves what was chosen here, and takes nonsense for nothing', async () => {
  const app = await open();
  await act(async () => {
    await app.current.setMethod('egyptian');
    // `system` is a choice as well once it was made here: the account's `dark` mustn't replace it.
    await app.current.setThemePreference('system');
    await app.current.setLanguagePreference('fr');
    app.current.updateSettings({ selectedSound: 'silent' });
    useQuranStore.getState().setArabicFontSize(20);
  });
  await act(() => restoreSettings(account));
  expect(app.current.shown).toMatchObject({ method: 'egyptian', themePreference: 'system', language: 'fr', sound: 'silent', arabicFontSize: 20 });
  const { shown } = app.current;
  // Every value has the wrong type or is null. The whole of `shown` is compared, so a fallback to
  // some default would fail the test as well.
  await act(() => restoreSettings({ calculationMethod: 5, language: {}, colorScheme: null, notificationSettings: 'x', quranSettings: { state: 3 } }));
  expect(app.current.shown).toEqual(shown);
});
