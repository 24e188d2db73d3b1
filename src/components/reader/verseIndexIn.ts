import type { ContentVerse } from '@/services/contentApi';

/** Where a verse stands in the list, or -1. Without a surah it is the first with that number. */
export const verseIndexIn = (verses: readonly ContentVerse[], verse: number | null | undefined, surah?: number | null): number =>
  verses.findIndex(({ ayet_no, sure_id }) => ayet_no === verse && (!surah || sure_id === surah));
