import { placeOfRevelation } from '@/components/reader/surahFacts';
import { i18n, inDigitsOf, type Translate } from '@/i18n';
import type { ContentSearchResult, ContentSurah, ContentVerse } from '@/services/contentApi';
import { getMealFieldValue } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';

export interface SearchResultRow {
  surah: string;
  /** "Sure 2", or "2:255" for a verse. */
  number: string;
  arabic: string;
  translation: string;
  /** What was looked for; empty where nothing was. */
  matchTerm: string;
}

/** The row of a whole surah; read by `parseSearchResultNumber`. */
const surahRow = ({ id, adi_turkce, adi_arapca, ayet_sayisi, inis_yeri }: ContentSurah, matchTerm: string): SearchResultRow => ({
  surah: adi_turkce,
  number: `Sure ${id}`,
  arabic: adi_arapca,
  translation: i18n.t('searchScreen.surahFacts', {
    surah: adi_turkce,
    count: ayet_sayisi,
    place: i18n.language === 'tr' ? inis_yeri : placeOfRevelation(inis_yeri, i18n.t),
  }),
  matchTerm,
});

export const verseRow = (verse: ContentVerse, meal: string, matchTerm = ''): SearchResultRow => ({
  surah: verse.sure_adi,
  number: `${verse.sure_id}:${verse.ayet_no}`,
  arabic: stripHtmlTags(verse.arapca),
  translation: getMealFieldValue(verse, meal),
  matchTerm,
});

export const rowsOf = ({ surahs = [], verses = [] }: Partial<ContentSearchResult>, meal: string, term: string): SearchResultRow[] => [
  ...surahs.map((surah) => surahRow(surah, term)),
  ...verses.map((verse) => verseRow(verse, meal, term)),
];

/** A row's number as it is read: "Surah 2", or "2:255". */
export function placeText(number: string, t: Translate): string {
  const { surah, verse } = parseSearchResultNumber(number);
  return verse === undefined ? t('quran.surahNumber', { number: surah }) : inDigitsOf(t.language, number);
}

export function parseSearchResultNumber(number: string): { surah: number; verse?: number } {
  const [surah, verse, ...more] = number.startsWith('Sure ') ? [number.slice('Sure '.length)] : number.split(':');
  if (more.length > 0 || (!number.startsWith('Sure ') && verse === undefined)) return { surah: 1 };
  return { surah: parseInt(surah!, 10) || 1, verse: parseInt(verse ?? '', 10) || undefined };
}
