import { createContext, type ReactNode, use, useRef, useState } from 'react';
import { useEachOpening } from '@/hooks/useEachOpening';
import { i18n } from '@/i18n';
import { resolveDeviceLanguage } from '@/i18n/deviceLanguage';
import { chooseLanguage, type LanguageChoice, type LanguagePreference, readLanguageChoice } from '@/i18n/languageChoice';
import { type LanguageCode, type LanguageInfo, SUPPORTED_LANGUAGES } from '@/i18n/languages';
import { showAlert } from '@/platform/alerts';
import { reloadApp } from '@/platform/reload';
import { storage } from '@/platform/storage';
import { setApiLanguage } from '@/services/apiClient';
import { syncPrayerPreferences } from '@/services/prayerPreferencesSync';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { useQuranStore } from '@/stores/quranStore';
import { hasWorked } from '@/utils/hasWorked';
import { applyRTLFlags, needsRestart, syncRTLOnBoot } from '@/utils/rtl';

export { type LanguagePreference, resolveDeviceLanguage, SUPPORTED_LANGUAGES };

export interface LanguageContextValue {
  languagePreference: LanguagePreference;
  /** Resolves to whether the choice, or a later one in its place, was kept for the next start. */
  setLanguagePreference: (preference: LanguagePreference) => Promise<boolean>;
  /** The language in effect; Turkish until the stored preference has been read. */
  language: LanguageCode;
  languageInfo: LanguageInfo;
  /** The language's direction; the running layout keeps its own until the next start. */
  isRTL: boolean;
  setLanguage: (preference: LanguagePreference) => Promise<boolean>;
  /** The stored preference has been read, or can't be. */
  isLoaded: boolean;
}

const STORAGE_KEY = FIRST_RECORDS.language;
const UNREAD: LanguageChoice = { preference: 'system', language: 'tr' };

const LanguageContext = createContext<LanguageContextValue | null>(null);

const store = (preference: LanguagePreference) => hasWorked(storage.setItem(STORAGE_KEY, preference));

/** Whether somebody has chosen a language before. What can't be read may be a choice. */
export const isLanguageStored = () => storage.getItem(STORAGE_KEY).then((stored) => stored !== null, () => true);

export function LanguageProvider({ children }: { children: ReactNode }) {
  const [readAhead] = useState(() => {
    const stored = storage.peek(STORAGE_KEY);
    return stored === undefined ? undefined : readLanguageChoice(stored);
  });
  const [{ preference, language }, setShown] = useState(readAhead ?? UNREAD);
  const [isLoaded, setLoaded] = useState(readAhead !== undefined);
  const shown = useRef(readAhead ?? UNREAD);
  // What the device's language is compared with on a return; a cancelled switch stays in it,
  // or the next return would bring up the same question again.
  const settled = useRef(readAhead ?? UNREAD);
  const loading = useRef<Promise<void>>(undefined);
  /** How many choices were made, and which of them was the last to come into effect. */
  const choices = useRef({ made: 0, inEffect: 0 });

  const show = (choice: LanguageChoice) => {
    shown.current = choice;
    setShown(choice);
    setApiLanguage(choice.language);
    return i18n.changeLanguage(choice.language);
  };

  const load = async () => {
    let stored: string | null | undefined;
    try {
      stored = await storage.getItem(STORAGE_KEY);
    } catch {
      // The device's language will do for this run.
    }
    const choice = readLanguageChoice(stored);
    settled.current = choice;
    await show(choice);
    // An unread preference says nothing about the direction of the next start.
    if (stored !== undefined) syncRTLOnBoot(choice.language);
    setLoaded(true);
  };
  // Whoever comes first begins to load: a screen's effects run before those of the provider around it.
  const loaded = () => {
    if (!loading.current) loading.current = load();
    return loading.current;
  };

  const setLanguagePreference = async (wanted: LanguagePreference) => {
    await loaded();
    const before = shown.current;
    const previous = before.language;
    const choice = chooseLanguage(wanted);
    const turn = ++choices.current.made;
    settled.current = choice;
    try {
      await show(choice);
    } catch {
      // A browser fetches the texts of a language; without them it stays with the former one, or with one chosen since.
      if (shown.current === choice) {
        settled.current = before;
        void show(before);
      }
      return false;
    }
    // A later choice is in effect already: its texts came first.
    if (turn < choices.current.inEffect) return true;
    choices.current.inEffect = turn;
    if (choice.language !== 'tr') resetVerseTranslation();
    const isKept = await store(wanted);
    // The phone's own language, which the first run settles on, says nothing about the user's other phones.
    const picked = wanted === 'system' ? null : choice.language;
    if (choice.language !== previous) syncPrayerPreferences({ language: picked }).catch(() => undefined);
    if (!needsRestart(previous, choice.language)) return isKept;

    applyRTLFlags(choice.language);
    const goBack = () => {
      const earlier: LanguageChoice = { preference: wanted === 'system' ? 'system' : previous, language: previous };
      void show(earlier);
      applyRTLFlags(previous);
      void store(earlier.preference);
    };
    showAlert(i18n.t('alerts.restartRequired'), i18n.t('alerts.restartMessage'), [
      { text: i18n.t('common.cancel'), style: 'cancel', onPress: goBack },
      { text: i18n.t('alerts.restart'), style: 'default', onPress: restart },
    ]);
    return isKept;
  };

  const followDevice = async () => {
    await loaded();
    if (settled.current.preference !== 'system') return;
    const choice = chooseLanguage('system');
    if (choice.language === settled.current.language) return;
    const previous = shown.current.language;
    settled.current = choice;
    await show(choice);
    if (!needsRestart(previous, choice.language)) return;
    applyRTLFlags(choice.language);
    showAlert(i18n.t('alerts.restartRequired'), i18n.t('alerts.restartMessage'), [
      { text: i18n.t('common.ok'), style: 'default' },
    ]);
  };

  useEachOpening((isReturn) => void (isReturn ? followDevice() : loaded()));

  const languageInfo = SUPPORTED_LANGUAGES.find(({ code }) => code === language) ?? SUPPORTED_LANGUAGES[0];
  const value: LanguageContextValue = {
    languagePreference: preference,
    setLanguagePreference,
    language,
    languageInfo,
    isRTL: languageInfo.rtl,
    setLanguage: setLanguagePreference,
    isLoaded,
  };
  return <LanguageContext value={value}>{children}</LanguageContext>;
}

export function useLanguage(): LanguageContextValue {
  const value = use(LanguageContext);
  if (!value) throw new Error('useLanguage must be used within a LanguageProvider');
  return value;
}

/** The first translation is the only one that comes in other languages than Turkish. */
function resetVerseTranslation() {
  try {
    useQuranStore.getState().setSelectedMeal(useQuranStore.getInitialState().selectedMeal);
  } catch {
    // Whoever listens to the store must not hold up the switch.
  }
}

function restart() {
  reloadApp().catch(() => showAlert(i18n.t('alerts.restartRequired'), i18n.t('alerts.restartByHand')));
}
