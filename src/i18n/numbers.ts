import type { LanguageCode } from './languages';

/** Which form of a word goes with a count. */
type PickForm = (count: number) => number;
const ONE_FORM: PickForm = () => 0;
const ONE_OR_MORE: PickForm = (count) => (count === 1 ? 0 : 1);
const BELOW_TWO_OR_MORE: PickForm = (count) => (count < 2 ? 0 : 1);
/** One, two, three to ten, eleven to ninety-nine, hundreds. */
const ARABIC_FORMS: PickForm = (count) => {
  if (count === 1 || count === 2) return count - 1;
  const rest = count % 100;
  return rest > 10 ? 3 : rest > 2 ? 2 : 4;
};

interface Writing {
  /** The first of the language's own digits. */
  zero: string;
  /** Between thousands, and before a fraction. */
  marks: readonly [thousands: string, point: string];
  pickForm: PickForm;
}

/** How each language writes numbers, and words that go with a count. */
const WRITING: Record<LanguageCode, Writing> = {
  tr: { zero: '0', marks: ['.', ','], pickForm: ONE_FORM },
  en: { zero: '0', marks: [',', '.'], pickForm: ONE_OR_MORE },
  ar: { zero: '0', marks: [',', '.'], pickForm: ARABIC_FORMS },
  de: { zero: '0', marks: ['.', ','], pickForm: ONE_OR_MORE },
  fr: { zero: '0', marks: ['\u202F', ','], pickForm: BELOW_TWO_OR_MORE },
  id: { zero: '0', marks: ['.', ','], pickForm: ONE_FORM },
  ur: { zero: '0', marks: [',', '.'], pickForm: ONE_OR_MORE },
  bn: { zero: '০', marks: [',', '.'], pickForm: ONE_FORM },
  ms: { zero: '0', marks: [',', '.'], pickForm: ONE_FORM },
  fa: { zero: '۰', marks: ['٬', '٫'], pickForm: ONE_FORM },
};

/** Times, counts and dates in the language's digits. What has Latin letters in it (an address, a version) stays. */
export function inDigitsOf(language: LanguageCode, text: string): string {
  const { zero } = WRITING[language];
  if (zero === '0' || /[a-z]/i.test(text)) return text;
  return text.replace(/\d/g, (digit) => String.fromCharCode(zero.charCodeAt(0) + Number(digit)));
}

/** "2,405", "2.405", "۲٬۴۰۵". Not for years and numbers of pages, which no language groups. */
export function formatNumber(value: number, language: LanguageCode, decimals = 0): string {
  const [thousands, point] = WRITING[language].marks;
  const [whole = '', fraction] = value.toFixed(decimals).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, thousands);
  return inDigitsOf(language, fraction ? grouped + point + fraction : grouped);
}

/** "25dk" in Turkish, "25 min" elsewhere; a unit of one letter stands at its number, too: "2h". */
export function withUnit(value: string | number, unit: string, language: LanguageCode): string {
  const isJoined = language === 'tr' || unit.length === 1;
  return inDigitsOf(language, String(value)) + (isJoined ? '' : ' ') + unit;
}

/** The form for a count out of "# day|# days". */
export function pickForm(language: LanguageCode, forms: string, count: number): string {
  const all = forms.split('|');
  return all[WRITING[language].pickForm(count)] ?? all.at(-1)!;
}
