import { type ColorScheme, resolve, system, tajweed } from '@/theme/tokens';

const COLORS = {
  ghunnah: system.systemPink,
  qalqalah: tajweed.qalqalah,
  idgham: tajweed.idgham,
  ikhfa: tajweed.ikhfa,
  iqlab: tajweed.iqlab,
  izhar: system.systemPurple,
  madd: tajweed.madd,
};
type Rule = keyof typeof COLORS;

export interface TajweedSegment {
  /** One letter, or one with its mark. */
  text: string;
  rule: Rule | 'none';
  color: string;
}

const [FATHAH, DAMMAH, KASRAH, SUKUN, SHADDA] = ['\u064E', '\u064F', '\u0650', '\u0652', '\u0651'];
const TANWEEN = '\u064B\u064C\u064D';
const MARKS = `${FATHAH}${DAMMAH}${KASRAH}${SUKUN}${SHADDA}${TANWEEN}`;
const NOON = 'ن';
const HAMZA = 'ء';

/** What a noon without a vowel becomes before each letter. */
const AFTER_NOON: readonly (readonly [Rule, string])[] = [
  ['idgham', 'ينمولر'],
  ['ikhfa', 'تثجدذزسشصضطظفقك'],
  ['iqlab', 'ب'],
  ['izhar', 'ءهعحغخ'],
];
/** The vowel that each long letter continues. */
const LONG: Readonly<Record<string, string>> = { ا: FATHAH, ى: FATHAH, و: DAMMAH, ي: KASRAH };

const isOneOf = (letters: string, letter: string) => letter !== '' && letters.includes(letter);
const isArabic = (letter: string) => letter >= '\u0600' && letter <= '\u06FF';

/** The letter after the marks; empty at the end of a word. */
function letterAfter(text: string, index: number): string {
  let next = index + 1;
  while (isOneOf(MARKS, text.charAt(next))) next++;
  const letter = text.charAt(next);
  return letter && isArabic(letter) ? letter : '';
}

function ruleAt(text: string, index: number): { rule: Rule; length: number } | undefined {
  const letter = text.charAt(index);
  const next = text.charAt(index + 1);
  if (isOneOf('من', letter) && next === SHADDA) return { rule: 'ghunnah', length: 2 };
  if (isOneOf('قطبجد', letter) && next === SUKUN) return { rule: 'qalqalah', length: 2 };
  const following = letterAfter(text, index);
  if ((letter === NOON && next === SUKUN) || (isArabic(letter) && isOneOf(TANWEEN, next))) {
    const found = AFTER_NOON.find(([, letters]) => isOneOf(letters, following));
    if (found) return { rule: found[0], length: 2 };
  }
  const isLong = index > 0 && LONG[letter] === text.charAt(index - 1);
  if (isLong && (following === '' || following === HAMZA)) return { rule: 'madd', length: 1 };
  return undefined;
}

/** Finds where the rules of recitation apply, for texts that come without marks of their own. */
export function analyzeTajweed(text: string, scheme: ColorScheme = 'light'): TajweedSegment[] {
  const segments: TajweedSegment[] = [];
  for (let index = 0; index < text.length; ) {
    const found = ruleAt(text, index);
    const end = index + (found?.length ?? 1);
    segments.push({
      text: text.slice(index, end),
      rule: found?.rule ?? 'none',
      color: found ? resolve(COLORS[found.rule], scheme) : 'transparent',
    });
    index = end;
  }
  return segments;
}
