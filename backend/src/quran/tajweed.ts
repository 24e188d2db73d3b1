/**
 * The rules of recitation, read off the spelling: it writes a sukun on a noon that is spoken
 * clearly and leaves one bare that merges with the next letter or is hidden before it.
 */

type Letter = {
  letter: string;
  /** Vowels and the like, without `SIGNS`. */
  marks: string;
  /** As written, with all its signs. */
  text: string;
};

const SUKUN = '\u0652';
const SHADDA = '\u0651';
const MADDA = '\u0653';
/** Two vowel signs, or one and a small meem, above or below. */
const TANWIN = /[\u064B-\u064D\u06E2\u06ED]/;
const SILENT = /[\u06DF\u06E0]/;
/** A small high yaa is one only if it has no vowel of its own. */
const SMALL_VOWEL = /[\u0670\u06E5\u06E6]|^\u06E7$/;
/** Where to stop, and the line above a prostration. */
const SIGNS = /[\u06D6-\u06DC\u06E4]/g;

const HIDES_NOON = 'تثجدذزسشصضطظفقك';
const MERGES_HUMMING = 'ينمو';
const MERGES_PLAIN = 'لر';
const ECHOES = 'قطبجد';

const isSpace = ({ letter }: Letter) => letter === ' ';

/** How an "n" sounds before the next spoken letter, be it written as a noon or as a tanwin. */
function ruleOfNoon(letters: Letter[], index: number): string | undefined {
  const next = letters.slice(index + 1).find(
    (other) =>
      !isSpace(other) &&
      !SILENT.test(other.marks) &&
      // The bare alif or yaa that carries a tanwin isn't spoken.
      !(/[اى]/.test(other.letter) && !other.marks),
  )?.letter;

  // At the end of a verse one stops, and the "n" isn't heard.
  if (!next) return undefined;
  if (next === 'ب') return 'iqlab';
  if (MERGES_HUMMING.includes(next)) return 'idgham_ghunnah';
  if (MERGES_PLAIN.includes(next)) return 'idgham_no_ghunnah';
  return HIDES_NOON.includes(next) ? 'ikhfa' : undefined;
}

/** The "ya" of a call and the "ha" of "these" are words of their own, though joined to the next. */
const JOINED_WORD = /(?:^| )[وأ]?[يه]$/;

/** How long a vowel with a madda is held: that depends on what stops it, and whether that is in the same word. */
function ruleOfLength(letters: Letter[], index: number): string {
  const { letter, marks } = letters[index]!;
  // The long "a" of a hamza, as in "akhirah": nothing stops it.
  if (letter === 'أ') return 'madda_normal';
  // The letters that open some surahs are held by themselves.
  if (!'اويى'.includes(letter) && !SMALL_VOWEL.test(marks)) return 'madda_obligatory';
  const next = letters.slice(index + 1).find((other) => !SILENT.test(other.marks));
  const before = letters.slice(Math.max(0, index - 3), index).map((other) => other.letter);
  const endsWord = !next || isSpace(next) || (letter === 'ـ' && JOINED_WORD.test(before.join('')));
  return endsWord ? 'madda_permissible' : 'madda_obligatory';
}

/** Whether this article's "l" is part of the name of Allah, which ends there or with an "m". */
function isOfAllah(letters: Letter[], index: number): boolean {
  const [doubled, h, end] = letters.slice(index + 1);
  return doubled?.letter === 'ل' && h?.letter === 'ه' && (!end || isSpace(end) || end.letter === 'م');
}

function ruleOf(letters: Letter[], index: number): string | undefined {
  const { letter, marks } = letters[index]!;
  const next = letters[index + 1];
  const nextInWord = next && !isSpace(next) ? next : undefined;

  if (SILENT.test(marks)) return 'slnt';
  if (letter === 'ٱ') return index > 0 ? 'ham_hamzat_wasl' : undefined;

  if (letter === 'ل' && !marks && letters[index - 1]?.letter === 'ٱ') {
    if (nextInWord?.marks.includes(SHADDA) && !isOfAllah(letters, index)) return 'lam_shamsiyah';
  }

  if (marks.includes(MADDA)) return ruleOfLength(letters, index);

  if (TANWIN.test(marks) || (letter === 'ن' && !marks)) {
    const rule = ruleOfNoon(letters, index);
    if (rule) return rule;
  }

  if ((letter === 'ن' || letter === 'م') && marks.includes(SHADDA)) return 'ghunnah';

  if (letter === 'م' && !marks) {
    const following = letters.slice(index + 1).find((other) => !isSpace(other))?.letter;
    if (following === 'م') return 'idgham_ghunnah';
    if (following === 'ب') return 'ikhfa';
  }

  const isLast = index === letters.length - 1;
  if (ECHOES.includes(letter) && (marks.includes(SUKUN) || isLast)) return 'qalqalah';
  return SMALL_VOWEL.test(marks) ? 'madda_normal' : undefined;
}

/** The verse with a tag round each letter that a rule touches, and otherwise as it was. */
export function tajweed(verse: string): string {
  const letters = Array.from(
    verse.matchAll(/([\u0621-\u064A\u0671 ])([^\u0621-\u064A\u0671 ]*)/g),
    ([text, letter = '', marks = '']) => ({ letter, marks: marks.replace(SIGNS, ''), text }),
  );
  return letters
    .map((unit, index) => {
      const rule = isSpace(unit) ? undefined : ruleOf(letters, index);
      return rule ? `<tajweed class=${rule}>${unit.text}</tajweed>` : unit.text;
    })
    .join('');
}
