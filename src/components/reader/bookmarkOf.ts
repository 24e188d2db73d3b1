import type { ContentVerse } from '@/services/contentApi';
import { stripHtmlTags } from '@/utils/htmlUtils';

export const MARKED_LETTERS = 100;

/** What a bookmark keeps of its verse. */
export const bookmarkOf = ({ sure_id, ayet_no, sure_adi, arapca }: ContentVerse) => ({
  surahNumber: sure_id,
  verseNumber: ayet_no,
  surahName: sure_adi ?? '',
  arabicText: stripHtmlTags(arapca).slice(0, MARKED_LETTERS),
});
