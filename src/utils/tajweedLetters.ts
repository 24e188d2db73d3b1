export const ARABIC_LETTERS = {
  alif: 'ا',
  alifMaqsura: 'ى',
  ba: 'ب',
  ta: 'ت',
  tha: 'ث',
  jim: 'ج',
  haa: 'ح',
  khaa: 'خ',
  dal: 'د',
  dhal: 'ذ',
  ra: 'ر',
  zay: 'ز',
  seen: 'س',
  sheen: 'ش',
  sad: 'ص',
  dad: 'ض',
  tah: 'ط',
  zah: 'ظ',
  ain: 'ع',
  ghain: 'غ',
  fa: 'ف',
  qaf: 'ق',
  kaf: 'ك',
  lam: 'ل',
  meem: 'م',
  noon: 'ن',
  ha: 'ه',
  waw: 'و',
  ya: 'ي',
  hamza: 'ء',
  hamzaAbove: '\u0654',
} as const;

/** The marks that the rules know; the Quran's small signs count as letters. */
export const HARAKAT = {
  fathah: '\u064E',
  dammah: '\u064F',
  kasrah: '\u0650',
  sukun: '\u0652',
  shadda: '\u0651',
  tanweenFathah: '\u064B',
  tanweenDammah: '\u064C',
  tanweenKasrah: '\u064D',
} as const;

const oneOf = (signs: readonly string[]) => (sign: string) => signs.includes(sign);
const oneOfLetters = (...names: (keyof typeof ARABIC_LETTERS)[]) => oneOf(names.map((name) => ARABIC_LETTERS[name]));

export const isDiacritic = oneOf(Object.values(HARAKAT));
export const isTanweenDiacritic = oneOf([HARAKAT.tanweenFathah, HARAKAT.tanweenDammah, HARAKAT.tanweenKasrah]);

export const isGhunnahLetter = oneOfLetters('meem', 'noon');
export const isQalqalahLetter = oneOfLetters('qaf', 'tah', 'ba', 'jim', 'dal');
export const isIdghamLetter = oneOfLetters('ya', 'noon', 'meem', 'waw', 'lam', 'ra');
export const isIkhfaLetter = oneOfLetters('ta', 'tha', 'jim', 'dal', 'dhal', 'zay', 'seen', 'sheen', 'sad', 'dad', 'tah', 'zah', 'fa', 'qaf', 'kaf');
export const isIzharLetter = oneOfLetters('hamza', 'ha', 'ain', 'haa', 'ghain', 'khaa');

/** Marks, digits and signs of the script, too. */
export const isArabicLetter = (letter: string): boolean => letter >= '\u0600' && letter <= '\u06FF';

export const isNoonSakinahOrTanween = (letter: string, next: string): boolean =>
  (letter === ARABIC_LETTERS.noon && next === HARAKAT.sukun) || (isArabicLetter(letter) && isTanweenDiacritic(next));

/** Empty where no mark stands directly before. */
export function getPrecedingDiacritic(text: string, index: number): string {
  const before = text.charAt(index - 1);
  return isDiacritic(before) ? before : '';
}

/** Empty at the end of a word. */
export function getFollowingLetterAfterDiacritics(text: string, index: number): string {
  let next = index + 1;
  while (isDiacritic(text.charAt(next))) next++;
  const letter = text.charAt(next);
  return isArabicLetter(letter) ? letter : '';
}

/** The vowel that each long letter continues. */
const LONG: Readonly<Record<string, string>> = {
  [ARABIC_LETTERS.alif]: HARAKAT.fathah,
  [ARABIC_LETTERS.alifMaqsura]: HARAKAT.fathah,
  [ARABIC_LETTERS.waw]: HARAKAT.dammah,
  [ARABIC_LETTERS.ya]: HARAKAT.kasrah,
};

export const isMaddLetter = (letter: string, text: string, index: number): boolean => LONG[letter] === getPrecedingDiacritic(text, index);

/** Of a letter with its first mark. */
export const getSegmentLength = (text: string, index: number): number => (isDiacritic(text.charAt(index + 1)) ? 2 : 1);
