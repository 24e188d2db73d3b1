/**
 * How the Quran sounds, in the spelling of Turkish prints: "Kul hüvallâhü ehad". Arabic has three
 * vowels; which Turkish one stands for each depends on the consonants around it.
 */

import type { Sound, Spelling, Vowel } from './recitedSounds.ts';

const NAMES_OF_LETTERS: Record<string, string> = {
  الم: 'elif lâm mîm',
  المص: 'elif lâm mîm sâd',
  الر: 'elif lâm râ',
  المر: 'elif lâm mîm râ',
  كهيعص: 'kâf hâ yâ ayn sâd',
  طه: 'tâhâ',
  طسم: 'tâ sîn mîm',
  طس: 'tâ sîn',
  يس: 'yâsîn',
  ص: 'sâd',
  حم: 'hâ mîm',
  عسق: 'ayn sîn kâf',
  ق: 'kâf',
  ن: 'nûn',
};

const LATIN: Record<string, string> = {
  ب: 'b', ت: 't', ث: 's', ج: 'c', ح: 'h', خ: 'h', د: 'd', ذ: 'z', ر: 'r', ز: 'z', س: 's',
  ش: 'ş', ص: 's', ض: 'd', ط: 't', ظ: 'z', غ: 'ğ', ف: 'f', ق: 'k', ك: 'k', ل: 'l', م: 'm',
  ن: 'n', ه: 'h', و: 'v', ي: 'y', ة: 't',
};
const LONG: Record<Vowel, string> = { a: 'â', i: 'î', u: 'û' };
const LIGHT_VOWELS: Record<Vowel, string> = { a: 'e', i: 'i', u: 'ü' };
/** Beside consonants from the throat or with a hollow tongue. */
const DARK_VOWELS: Record<Vowel, string> = { a: 'a', i: 'ı', u: 'u' };

const HARD = 'صضطظ';
const THROAT = `${HARD}خغقحع`;
const DARK = `${THROAT}ر`;
const has = (letters: string, sound: Sound | undefined) => !!sound && letters.includes(sound.letter);

function vowelOf(sounds: Sound[], index: number): string {
  const sound = sounds[index]!;
  const { letter, vowel, isLong } = sound;
  if (!vowel) return '';
  if (isLong) return sound.isBent ? 'ê' : LONG[vowel];
  const [before, next, afterNext] = [sounds[index - 1], sounds[index + 1], sounds[index + 2]];
  if (next?.isAllah) return vowel;
  // Before an article the vowel goes by the consonant before it alone, not by the one that the article doubles.
  if (next?.hasArticle) return has(vowel === 'i' ? `${HARD}غق` : DARK, sound) ? DARK_VOWELS[vowel] : LIGHT_VOWELS[vowel];
  /** The consonant that ends the syllable. */
  const closing = next && (next.isDoubled ? has(HARD, next) : !next.vowel) ? next : undefined;
  const isDark = {
    a:
      has(DARK, sound) ||
      has(THROAT, closing) ||
      // "Ard", but "terdâ".
      (letter === 'ء' && has('ر', closing) && has('ض', afterNext)) ||
      // "Basîr" and "latîf", but "yedîku", "etâ'a", "fesalli" and "lesâdikûn".
      (has(HARD, next) &&
        next!.vowel !== 'u' &&
        !has('يتء', sound) &&
        (index > 0 || !has(next!.letter === 'ط' ? 'فك' : 'فكل', sound))),
    // "Rusul", but "kütüb".
    u: has(DARK, sound) || has(THROAT, next) || (before?.vowel === 'u' && !before.isLong && has('ر', before) && !has('هك', sound)),
    // "Rızk" and "fırka", but "miskâl".
    i: has(`${HARD}غق`, sound) || has(HARD, closing) || (closing && has(`${HARD}ق`, afterNext) && !has('مء', sound) && !has('ل', closing)),
  }[vowel];
  return isDark ? DARK_VOWELS[vowel] : LIGHT_VOWELS[vowel];
}

function consonantOf({ letter, isDoubled, vowel }: Sound, before: Sound | undefined): string {
  const followsVowel = !!before?.vowel && !before.hasTanwin;
  if (letter === 'ع') return before ? "'".repeat(isDoubled ? 2 : 1) : '';
  // Between two vowels nobody writes the hamza.
  if (letter === 'ء') return before && !(followsVowel && vowel) ? "'" : '';
  if (letter === 'غ' && (!before || (before.letter === 'ل' && !before.vowel))) return 'g';
  return LATIN[letter]!.repeat(isDoubled && followsVowel ? 2 : 1);
}

const written = (sounds: Sound[]) =>
  sounds
    .map((sound, index) => consonantOf(sound, sounds[index - 1]) + vowelOf(sounds, index) + (sound.hasTanwin ? 'n' : ''))
    .join('');

export const TURKISH: Spelling = { and: 've', call: 'yâ', namesOf: (opening) => NAMES_OF_LETTERS[opening]!, write: written };
