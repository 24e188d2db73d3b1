import { PAGE_BOUNDARIES, PAGE_COUNT, resolveGlobalVerse } from '@/utils/verseIndex';
import type { MushafReaderViewProps, VisibleVerse } from './types';
import { verseIndexIn } from './verseIndexIn';

type Open = Pick<MushafReaderViewProps, 'ayetler' | 'entryContext'>;

/** The pages that the verses stand on. */
export const pagesOf = (ayetler: Open['ayetler']): number[] =>
  [...new Set(ayetler.map(({ sayfa }) => sayfa))].filter((page) => page > 0).sort((a, b) => a - b);

/** A page opens as in the book, with all others before and after it. */
export const ALL_PAGES: readonly number[] = Array.from({ length: PAGE_COUNT }, (_, index) => index + 1);

/** The page of the verse to open at, if there is one. */
export const pageOf = (ayetler: Open['ayetler'], verse: number | undefined, surah: number | undefined): number | undefined =>
  ayetler[verseIndexIn(ayetler, verse, surah)]?.sayfa;

/** What is read with a page. In a surah or juz only its own verses count, though a page may show others. */
export function versesOn(page: number, { ayetler, entryContext }: Open): VisibleVerse[] {
  const loaded = ayetler.filter(({ sayfa }) => sayfa === page);
  const span = PAGE_BOUNDARIES[page - 1];
  if (loaded.length > 0 || entryContext !== 'page' || !span) return loaded;
  // A page that was turned to shows before its verses are loaded.
  return Array.from({ length: span[1] - span[0] + 1 }, (_, index) => {
    const { surahId, verseNumber, juzNumber } = resolveGlobalVerse(span[0] + index);
    return { sure_id: surahId, ayet_no: verseNumber, sayfa: page, cuz: juzNumber };
  });
}
