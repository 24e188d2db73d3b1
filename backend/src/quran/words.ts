import { placeOfVerse, type Span } from './order.ts';
import { arabic } from './text.ts';
import { transliteration } from './translations.ts';

const NO_BREAK_SPACE = '\u00A0';

export const wordsOfVerse = (verse: number) => arabic[verse - 1]!.split(' ');

/** The calling "ya" is part of the next word in Arabic but stands alone in Latin letters. */
const latinWords = (verse: number) =>
  transliteration(verse).replace(/(^|\s)((?:wa|fa|a)?ya) /gi, `$1$2${NO_BREAK_SPACE}`)
    .split(/ +/)
    .map((word) => word.replace(NO_BREAK_SPACE, ' '));

/** The words of a run of verses, numbered within their verse. */
export function words({ first, last }: Span) {
  const found = [];
  for (let verse = first; verse <= last; verse++) {
    const { surah, verseInSurah } = placeOfVerse(verse);
    const inArabic = wordsOfVerse(verse);
    const inLatin = latinWords(verse);
    // In a few verses the two don't pair up: better no reading than a neighbour's.
    const paired = inLatin.length === inArabic.length;
    for (const [index, arapca] of inArabic.entries()) {
      found.push({
        sure_id: surah,
        ayet_no: verseInSurah,
        pozisyon: index + 1,
        arapca,
        ...(paired && { okunusu: inLatin[index] }),
      });
    }
  }
  return found;
}
