import type { LanguageCode } from './languages';

/** Where a language's own digits begin; the others write 0 to 9. */
const ZERO: Partial<Record<LanguageCode, number>> = { fa: 0x06f0, bn: 0x09e6 };

/** Times, counts and dates in the language's digits. What has Latin letters in it (an address, a version) stays. */
export function inDigitsOf(language: LanguageCode, text: string): string {
  const zero = ZERO[language];
  if (!zero || /[a-z]/i.test(text)) return text;
  return text.replace(/\d/g, (digit) => String.fromCharCode(zero + Number(digit)));
}

/** Between thousands, and before a fraction. */
const MARKS: Partial<Record<LanguageCode, readonly [string, string]>> = {
  tr: ['.', ','],
  de: ['.', ','],
  id: ['.', ','],
  fr: ['\u202F', ','],
  fa: ['٬', '٫'],
};

/** "2,405", "2.405", "۲٬۴۰۵". Not for years and numbers of pages, which no language groups. */
export function formatNumber(value: number, language: LanguageCode, decimals = 0): string {
  const [thousands, point] = MARKS[language] ?? [',', '.'];
  const [whole = '', fraction] = value.toFixed(decimals).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, thousands);
  return inDigitsOf(language, fraction ? grouped + point + fraction : grouped);
}

/** "25dk" in Turkish, "25 min" elsewhere; a unit of one letter stands at its number, too: "2h". */
export function withUnit(value: string | number, unit: string, language: LanguageCode): string {
  const isJoined = language === 'tr' || unit.length === 1;
  return inDigitsOf(language, String(value)) + (isJoined ? '' : ' ') + unit;
}

const ONE_OR_MORE = (count: number) => (count === 1 ? 0 : 1);

/** Which form of a word goes with a count; one form does in the languages that aren't here. */
const FORMS: Partial<Record<LanguageCode, (count: number) => number>> = {
  en: ONE_OR_MORE,
  de: ONE_OR_MORE,
  ur: ONE_OR_MORE,
  fr: (count) => (count < 2 ? 0 : 1),
  // One, two, three to ten, eleven to ninety-nine, hundreds.
  ar: (count) => {
    if (count === 1 || count === 2) return count - 1;
    const rest = count % 100;
    return rest > 10 ? 3 : rest > 2 ? 2 : 4;
  },
};

/** The form for a count out of "# day|# days". */
export function pickForm(language: LanguageCode, forms: string, count: number): string {
  const all = forms.split('|');
  return all[FORMS[language]?.(count) ?? 0] ?? all.at(-1)!;
}
