import type { ShareImageContent } from '@/components/share';

export type DailyContentPageType = 'verse' | 'hadith' | 'esma' | 'dua';

/** What there is to read today. A page without its record stays empty. */
export interface DailyContentRecords {
  verse?: { arabic: string; translation: string; reference: string; prayerContext?: string; surahId?: number; verseNumber?: number };
  hadith?: { text: string; narrator: string; source: string };
  esma?: { arabic: string; latin: string; meaning: string; current: number; total: number };
  dua?: { category: string; arabic: string; translation: string };
}

/** The clipboard's text of a page; `signature` names the app. Undefined when there is nothing to copy. */
export function buildCopyText(page: DailyContentPageType, records: DailyContentRecords, signature: string): string | undefined {
  const { verse, hadith, esma, dua } = records;
  const paragraphs = {
    verse: verse && [verse.arabic, verse.translation, `— ${verse.reference}`],
    hadith: hadith && [`"${hadith.text}"`, `— ${hadith.narrator}\n${hadith.source}`],
    esma: esma && [`${esma.arabic}\n${esma.latin}\n${esma.meaning}`],
    dua: dua && [dua.arabic, dua.translation, `— ${dua.category}`],
  }[page];
  return paragraphs && [...paragraphs, signature].join('\n\n');
}

/** The share card of a page; null when there is nothing to share. */
export function buildShareContent(page: DailyContentPageType, { verse, hadith, esma, dua }: DailyContentRecords): ShareImageContent | null {
  switch (page) {
    case 'verse':
      return verse ? { type: 'verse', arabic: verse.arabic, translation: verse.translation, reference: verse.reference } : null;
    case 'hadith':
      return hadith ? { type: 'hadith', arabic: hadith.text, narrator: hadith.narrator, reference: hadith.source } : null;
    case 'esma':
      return esma
        ? { type: 'esma', arabic: esma.arabic, esmaLatin: esma.latin, esmaMeaning: esma.meaning, esmaIndex: `${esma.current}/${esma.total}` }
        : null;
    case 'dua':
      return dua ? { type: 'dua', arabic: dua.arabic, translation: dua.translation } : null;
  }
}
