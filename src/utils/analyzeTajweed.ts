import { type ColorScheme, resolve, system, tajweed } from '@/theme/tokens';
import {
  ARABIC_LETTERS,
  getFollowingLetterAfterDiacritics,
  getSegmentLength,
  HARAKAT,
  isGhunnahLetter,
  isIdghamLetter,
  isIkhfaLetter,
  isIzharLetter,
  isMaddLetter,
  isNoonSakinahOrTanween,
  isQalqalahLetter,
} from './tajweedLetters';

export const getTajweedColors = (scheme: ColorScheme) => ({
  ghunnah: resolve(system.systemPink, scheme),
  qalqalah: resolve(tajweed.qalqalah, scheme),
  idgham: resolve(tajweed.idgham, scheme),
  ikhfa: resolve(tajweed.ikhfa, scheme),
  iqlab: resolve(tajweed.iqlab, scheme),
  izhar: resolve(system.systemPurple, scheme),
  madd: resolve(tajweed.madd, scheme),
  none: 'transparent',
});
type Rule = keyof ReturnType<typeof getTajweedColors>;

export interface TajweedSegment {
  /** One letter, or one with its mark. */
  text: string;
  rule: Rule;
  color: string;
}

function ruleAt(text: string, index: number): Rule {
  const letter = text.charAt(index);
  const next = text.charAt(index + 1);
  if (isGhunnahLetter(letter) && next === HARAKAT.shadda) return 'ghunnah';
  if (isQalqalahLetter(letter) && next === HARAKAT.sukun) return 'qalqalah';
  const following = getFollowingLetterAfterDiacritics(text, index);
  if (isNoonSakinahOrTanween(letter, next)) {
    if (isIdghamLetter(following)) return 'idgham';
    if (isIkhfaLetter(following)) return 'ikhfa';
    if (following === ARABIC_LETTERS.ba) return 'iqlab';
    if (isIzharLetter(following)) return 'izhar';
  }
  return isMaddLetter(letter, text, index) && (following === '' || following === ARABIC_LETTERS.hamza) ? 'madd' : 'none';
}

/** Finds where the rules of recitation apply, for texts that come without marks of their own. */
export function analyzeTajweed(text: string, scheme: ColorScheme = 'light'): TajweedSegment[] {
  const colors = getTajweedColors(scheme);
  const segments: TajweedSegment[] = [];
  for (let index = 0; index < text.length; ) {
    const rule = ruleAt(text, index);
    const end = index + (rule === 'none' || rule === 'madd' ? 1 : getSegmentLength(text, index));
    segments.push({ text: text.slice(index, end), rule, color: colors[rule] });
    index = end;
  }
  return segments;
}
