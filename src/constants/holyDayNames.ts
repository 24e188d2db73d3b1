import type { TranslationKey } from '@/i18n';

type Texts = TranslationKey extends infer Key ? (Key extends `holyDaySlider.verse_${infer Name}` ? Name : never) : never;

/** Where the texts of a holy day stand, by the name that the backend gives it in every language. */
const TEXTS: Readonly<Record<string, Texts>> = {
  'Berat Kandili': 'beratKandili',
  'Miraç Kandili': 'miracKandili',
  'Regaip Kandili': 'regaipKandili',
  'Ramazan Başlangıcı': 'ramadanStart',
  'Kadir Gecesi': 'kadirGecesi',
  'Ramazan Bayramı': 'ramadanEid',
  'Ramazan Bayramı (1. Gün)': 'ramadanEid',
  'Ramazan Bayramı (2. Gün)': 'ramadanEid',
  'Ramazan Bayramı (3. Gün)': 'ramadanEid',
  'Ramazan Bayramı Arefe': 'ramadanEidEve',
  'Arefe (Ramazan)': 'ramadanEidEve',
  'Kurban Bayramı': 'sacrificeEid',
  'Kurban Bayramı (1. Gün)': 'sacrificeEid',
  'Kurban Bayramı (2. Gün)': 'sacrificeEid',
  'Kurban Bayramı (3. Gün)': 'sacrificeEid',
  'Kurban Bayramı (4. Gün)': 'sacrificeEid',
  'Kurban Bayramı Arefe': 'sacrificeEidEve',
  'Arefe (Kurban)': 'sacrificeEidEve',
  'Aşure Günü': 'ashura',
  'Mevlid Kandili': 'mawlid',
  'Hicri Yılbaşı': 'hijriNewYear',
  'Üç Ayların Başlangıcı': 'threeBlessedMonths',
  'Tasuâ Günü': 'tasuaDay',
  'Terviye Günü': 'terviyeDay',
};

const mapTexts = (keyOf: (texts: Texts) => TranslationKey): Readonly<Record<string, TranslationKey>> =>
  Object.fromEntries(Object.entries(TEXTS).map(([name, texts]) => [name, keyOf(texts)]));

export const HOLY_DAY_NAME_MAP = mapTexts((texts) => `holyDaysScreen.${texts}`);
/** A verse that suits the day. */
export const HOLY_DAY_VERSE_MAP = mapTexts((texts) => `holyDaySlider.verse_${texts}`);
