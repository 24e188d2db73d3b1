import { loadTable, readTable } from '@/platform/textTables';
import { createSignal } from '@/utils/signal';
import { resolveDeviceLanguage } from './deviceLanguage';
import { FIRST_TEXTS } from './firstTexts';
import { isLanguageCode, isRTLLanguage, type LanguageCode } from './languages';
import { keepMarksAtWords } from './lineEnds';
import { readFromRight } from './readingOrder';
import { createTranslate, type Translate } from './translate';

function translateInto(language: LanguageCode): Translate {
  const translate = createTranslate(
    language,
    () => FIRST_TEXTS[language],
    () => readTable(language),
    () => readTable('en'),
  );
  if (isRTLLanguage(language)) return readFromRight(translate);
  return language === 'fr' || language === 'de' ? keepMarksAtWords(translate) : translate;
}

const changed = createSignal();
let language = resolveDeviceLanguage();
let t = translateInto(language);
let wanted = language;

const speak = (next: LanguageCode) => {
  language = next;
  t = translateInto(next);
  changed.emit();
};

/** The texts for code outside components; components use `useTranslation`. */
export const i18n = {
  get language(): LanguageCode {
    return language;
  },
  /** Reads in the language of this moment: don't keep texts for later. */
  get t(): Translate {
    return t;
  },
  /** Reads in that language, as far as its texts are there; in Turkish if nobody knows it. */
  into: (code: LanguageCode): Translate => (code === language ? t : translateInto(isLanguageCode(code) ? code : 'tr')),
  /** The texts change once they are there; the last language asked for stands. */
  async changeLanguage(next: LanguageCode): Promise<void> {
    wanted = next;
    const loading = loadTable(next);
    if (loading) await loading;
    else if (next === language) return;
    if (wanted === next) speak(next);
  },
  /** Begins with the few texts of the first picture: `changeLanguage` brings the others. */
  begin(first: LanguageCode): void {
    wanted = first;
    speak(first);
  },
  subscribe: changed.subscribe,
};
