import type { Language } from '../http/language.ts';
import { placeOfVerse, type Span } from './order.ts';
import { printedLines } from './printedPages.ts';
import { readingOfWord } from './readings.ts';
import { arabic } from './text.ts';

export const wordsOfVerse = (verse: number) => arabic[verse - 1]!.split(' ');

/** What the words mean, by the verse's number. The package has the meanings in English alone. */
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
    const anlam = inEnglish?.get(verse) ?? [];
    const all = wordsOfVerse(verse);
    for (const [index, arapca] of all.entries()) {
      found.push({
        sure_id: surah,
        ayet_no: verseInSurah,
        pozisyon: index + 1,
        arapca,
        okunusu: readingOfWord(arapca, language, index === all.length - 1),
        ...(anlam[index] && { anlam: anlam[index] }),
      });
    }
  }
  return found;
}
