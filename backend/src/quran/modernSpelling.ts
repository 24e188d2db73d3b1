import { fold } from '../fold.ts';

/** Stands for the small alef that the Quran writes above its letters, which today's spelling has in some words only. */
const SMALL_ALEF = 'ɑ';

/** A verse as searches compare it: nearly in today's spelling, which is what people type. */
export const inModernSpelling = (verse: string): string =>
  fold(
    verse
      .replace(/\u06E7/g, 'ي')
      // A hamza between the letters.
      .replace(/\u0640\p{M}*\u0654/gu, 'ء')
      // Small letters that only lengthen a vowel, and what else stands above or below.
      .replace(/[\u0640\u06E5\u06E6]|(?!\u0670)\p{M}/gu, '')
      // "الصلوٰة", "الربوٰا", "التورىٰة"
      .replace(/وٰ(?=ة)|وٰا|ىٰ(?=\p{L})/gu, 'ا')
      .replace(/ٱليل/g, 'الليل')
      .replace(/(?<=^| )([وف]?)يٰ/g, '$1يا ')
      .replace(/\u0670/g, SMALL_ALEF),
  );

/**
 * Tells whether a verse has the words in it, both as `inModernSpelling` gives them. For the verse's small alef the words
 * may have an alef or nothing, and their hamzas may sit on other letters.
 */
export function finderOf(words: string): (verse: string) => boolean {
  const letters = Array.from(words.replaceAll(SMALL_ALEF, '').replaceAll('ءا', 'ا'), (letter) => {
    const same = letter === 'ا' ? `(?:ءا|[اء${SMALL_ALEF}])` : /[یو]/.test(letter) ? `[${letter}ء]` : letter;
    return `${same}${SMALL_ALEF}?`;
  });
  const pattern = new RegExp(letters.join(''), 'u');
  // A pattern of thousands of letters would be too much for the engine.
  return (verse) => verse.length >= letters.length && pattern.test(verse);
}
