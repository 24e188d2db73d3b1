import type { Translate } from '@/i18n';
import { getGlobalVerseNumber, JUZ_COUNT, JUZ_START_PAGES, PAGE_COUNT, resolveGlobalVerse, SURAH_COUNT } from '@/utils/verseIndex';
import type { ReaderViewProps } from './types';

type Place = Pick<ReaderViewProps, 'entryContext' | 'contextId' | 'currentSurahNumber' | 'nextSurahInfo'>;

/** What the surah, juz or page that follows is called; undefined at the end, and until the next surah is known. */
export function nextUnitName({ entryContext, contextId, currentSurahNumber, nextSurahInfo }: Place, t: Translate): string | undefined {
  const next = contextId + 1;
  switch (entryContext) {
    case 'surah':
      return currentSurahNumber < SURAH_COUNT ? nextSurahInfo?.nameEn : undefined;
    case 'juz':
      return next <= JUZ_COUNT ? t('progress.juzLabel', { number: next }) : undefined;
    case 'page':
      return next <= PAGE_COUNT ? `${t('quran.sayfa')} ${t.digits(next)}` : undefined;
  }
}

/** Where the open surah, juz or page begins in the printed mushaf; known before its verses are there. */
export function firstPageOf({ entryContext, contextId }: Pick<Place, 'entryContext' | 'contextId'>): number {
  if (entryContext === 'page') return contextId;
  if (entryContext === 'juz') return JUZ_START_PAGES[contextId - 1]!;
  return resolveGlobalVerse(getGlobalVerseNumber(contextId, 1)).pageNumber;
}

export const chooseLabel = { surah: 'reader.selectSurah', juz: 'reader.selectJuz', page: 'reader.selectPage' } as const;
