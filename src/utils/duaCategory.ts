import { i18n, type Translate } from '@/i18n';

const PLAIN: Record<string, string> = { ş: 's', ı: 'i', ü: 'u', ö: 'o', ç: 'c', ğ: 'g', "'": '', '’': '' };

/** The key of a category, which the backend names in Turkish: "Sabah Akşam" gives "sabah-aksam". */
export const getDuaCategoryKey = (category: string): string =>
  category
    .replace(/İ/g, 'i')
    .toLowerCase()
    .replace(/\s+/g, '-')
    .replace(/[şıüöçğ'’]/g, (letter) => PLAIN[letter]!);

/** The name of a dua's category in the user's language; one that the app doesn't know stays as it came. Empty without one. */
export const getLocalizedDuaCategory = (category: string, t: Translate = i18n.t): string =>
  typeof category === 'string' ? t(`duaCategories.${getDuaCategoryKey(category)}`, { defaultValue: category }) : '';
