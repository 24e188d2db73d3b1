import type { Language } from '../http/language.ts';
import { asianWord } from './asianReadings.ts';
import { placeOfVerse, type Span } from './order.ts';
import { printedLines } from './printedPages.ts';
import { arabic } from './text.ts';
import { transliteration } from './translations.ts';
import { turkishWord } from './turkishReading.ts';

const NO_BREAK_SPACE = '\u00A0';

export const wordsOfVerse = (verse: number) => arabic[verse - 1]!.split(' ');

/** The calling "ya" is part of the next word in Arabic but stands alone in Latin letters. */
const latinWords = (verse: number, language: Language) =>
  transliteration(verse, language)
    .replace(/(^|\s)((?:wa|fa|a)?ya) /gi, `$1$2${NO_BREAK_SPACE}`)
    .split(/ +/)
    .map((word) => word.replace(NO_BREAK_SPACE, ' '));

function readings(verse: number, language: Language): (string | undefined)[] {
  const words = wordsOfVerse(verse);
  const own = words.map((word, index) => {
    const isLast = index === words.length - 1;
    return language === 'tr' ? turkishWord(word, isLast) : asianWord(word, language, isLast);
  });
  if (own[0]) return own;
  const inLatin = latinWords(verse, language);
  // In a few verses the two don't pair up: better no reading than a neighbour's.
  return inLatin.length === words.length ? inLatin : [];
}

/** What the words mean, by the verse's number. There is English alone. */
function meanings({ first, last }: Span): Map<number, (string | undefined)[]> {
  const found = new Map<number, (string | undefined)[]>();
  for (let page = placeOfVerse(first).page; page <= placeOfVerse(last).page; page++) {
    for (const line of printedLines(page)) {
      if (!('words' in line)) continue;
      for (const { verse, arabic: word, meaning } of line.words) {
        if (!word) continue;
        if (!found.has(verse)) found.set(verse, []);
        found.get(verse)!.push(meaning);
      }
    }
  }
  return found;
}

/** The words of a run of verses, numbered within their verse. */
export function words(span: Span, language: Language) {
  const inEnglish = language === 'en' ? meanings(span) : undefined;
  const found = [];
  for (let verse = span.first; verse <= span.last; verse++) {
    const { surah, verseInSurah } = placeOfVerse(verse);
    const okunusu = readings(verse, language);
    const anlam = inEnglish?.get(verse) ?? [];
    for (const [index, arapca] of wordsOfVerse(verse).entries()) {
      found.push({
        sure_id: surah,
        ayet_no: verseInSurah,
        pozisyon: index + 1,
        arapca,
        ...(okunusu[index] && { okunusu: okunusu[index] }),
        ...(anlam[index] && { anlam: anlam[index] }),
      });
    }
  }
  return found;
}
