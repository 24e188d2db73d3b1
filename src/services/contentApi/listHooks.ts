import { useState } from 'react';
import { surahName } from '@/constants/surahNames';
import { useLanguage } from '@/contexts/LanguageContext';
import { useAnswer } from '@/hooks/useAnswer';
import { RECITERS } from '@/services/reciters';
import { MEAL_CONFIGS } from '@/stores/quranStore';
import { messageOf } from '@/utils/messageOf';
import { useNewest } from '@/utils/newest';
import { JUZ_COUNT, PAGE_COUNT } from '@/utils/verseIndex';
import {
  fetchAllEsma,
  fetchAyet,
  fetchAyetlerByCuz,
  fetchAyetlerByPage,
  fetchDuaKategorileri,
  fetchDualar,
  fetchHadisler,
  fetchJuzlar,
  fetchMushafIndex,
  fetchMushafPage,
  fetchSearchAll,
  fetchSure,
  fetchSureler,
} from './client';
import type { ContentSearchResult } from './records';

const numberWithin = (number: number | null | undefined, most: number) =>
  number && number >= 1 && number <= most ? number : null;

export function useEsmaList() {
  const { lastAnswer, ...state } = useAnswer('all', fetchAllEsma);
  return { esmaList: lastAnswer ?? [], ...state };
}

export function useDuaList(category?: string) {
  const { lastAnswer, ...state } = useAnswer(category ?? '', () => Promise.all([fetchDualar(category), fetchDuaKategorileri()]));
  const [dualar, kategoriler] = lastAnswer ?? [[], []];
  return { dualar, kategoriler, ...state };
}

export function useHadisList(limit = 50) {
  const { lastAnswer, error, change, ...state } = useAnswer(limit, () => fetchHadisler(limit, 0));
  const [moreError, setMoreError] = useState<string | null>(null);

  /** Resolves with how many hadiths the page had, or null if it didn't come. */
  const loadMore = async (offset: number): Promise<number | null> => {
    const page = await fetchHadisler(limit, offset).catch((reason: unknown) => messageOf(reason));
    const hasFailed = typeof page === 'string';
    setMoreError(hasFailed ? page : null);
    if (hasFailed) return null;
    // Put where it belongs, so that a page asked for twice shows once.
    change((known) => [...known.slice(0, offset), ...page]);
    return page.length;
  };
  return { hadisler: lastAnswer ?? [], error: error ?? moreError, ...state, loadMore };
}

export function useSurahList() {
  const { language } = useLanguage();
  const { answer, lastAnswer, ...state } = useAnswer('all', fetchSureler);
  // Without a network there may only be the list in another language: its surahs then get their names in this one.
  const renamed = answer ?? lastAnswer?.map((surah) => ({ ...surah, adi_turkce: surahName(surah.id, language), anlam_tr: '' }));
  return { sureler: renamed ?? [], ...state };
}

export function useJuzList() {
  const { lastAnswer, ...state } = useAnswer('all', fetchJuzlar);
  return { juzlar: lastAnswer ?? [], ...state };
}

export function useSurah(surah: number | null | undefined) {
  const { lastAnswer, ...state } = useAnswer(surah || null, () => fetchSure(surah!));
  return { surah: lastAnswer?.surah ?? null, ayetler: lastAnswer?.verses ?? [], ...state };
}

export function useCuz(juz: number | null | undefined) {
  const { lastAnswer, ...state } = useAnswer(numberWithin(juz, JUZ_COUNT), () => fetchAyetlerByCuz(juz!));
  return { ayetler: lastAnswer ?? [], ...state };
}

export function usePage(page: number | null | undefined) {
  const { lastAnswer, ...state } = useAnswer(numberWithin(page, PAGE_COUNT), () => fetchAyetlerByPage(page!));
  return { ayetler: lastAnswer ?? [], ...state };
}

export function useMushafPage(page: number | null | undefined) {
  const { lastAnswer, ...state } = useAnswer(numberWithin(page, PAGE_COUNT), () => fetchMushafPage(page!));
  return { metadata: lastAnswer, ...state };
}

export function useMushafIndex() {
  const { lastAnswer, ...state } = useAnswer('all', fetchMushafIndex);
  return { index: lastAnswer?.pages ?? [], ...state };
}

const VERSES_AT_A_TIME = 30;

/** A surah that is shown piece by piece. */
export function usePaginatedSurah(surahNumber: number | null | undefined) {
  const { surah, ayetler: all, isLoading, error, refresh } = useSurah(surahNumber);
  const [shown, setShown] = useState({ surahNumber, pieces: 1 });
  const pieces = shown.surahNumber === surahNumber ? shown.pieces : 1;
  const ayetler = all.slice(0, pieces * VERSES_AT_A_TIME);
  const hasMore = ayetler.length < all.length;
  return {
    surah,
    ayetler,
    totalVerses: all.length,
    isLoading,
    // The verses are all there already.
    isLoadingMore: false,
    error,
    refresh,
    hasMore,
    loadMore: () => {
      if (hasMore) setShown({ surahNumber, pieces: pieces + 1 });
    },
  };
}

interface SearchState {
  language: string;
  results: ContentSearchResult | null;
  isLoading: boolean;
  error: string | null;
}

export function useQuranSearch() {
  const { language } = useLanguage();
  const nothing: SearchState = { language, results: null, isLoading: false, error: null };
  const [found, setFound] = useState<SearchState>(nothing);
  const searches = useNewest();
  // What was found in another language is no longer an answer.
  const { results, isLoading, error } = found.language === language ? found : nothing;

  const clear = () => {
    searches.cancel();
    setFound(nothing);
  };
  const search = async (query: string, filter = 'all', limit = 50): Promise<void> => {
    if (!query.trim()) return clear();
    const isNewest = searches.begin();
    setFound({ language, results, isLoading: true, error: null });
    const end = await fetchSearchAll(query, filter, limit).then(
      (answer) => ({ results: answer, error: null }),
      (reason: unknown) => ({ results, error: messageOf(reason) }),
    );
    if (isNewest()) setFound({ language, isLoading: false, ...end });
  };
  return { results, isLoading, error, search, clear };
}

/** Commentaries on a verse by their source, with the second translation among them. */
export function useTafsir(surah: number | null | undefined, verse: number | null | undefined) {
  const { lastAnswer, ...state } = useAnswer(surah && verse ? `${surah}:${verse}` : null, async () => {
    const { tefsir, ...translations } = await fetchAyet(surah!, verse!);
    const { key, field } = MEAL_CONFIGS[1];
    const texts: Record<string, string> = typeof tefsir === 'string' ? (tefsir ? { diyanet: tefsir } : {}) : { ...tefsir };
    if (translations[field]) texts[key] = translations[field];
    if (!texts.diyanet && !texts[key]) throw new Error('Bu ayet icin tefsir verisi bulunamadi');
    return texts;
  });
  return { tafsir: lastAnswer, ...state, isLoading: state.isLoading && !!surah && !!verse };
}

const AVAILABLE_RECITERS = RECITERS.map(({ id, name, nameArabic }) => ({
  id,
  name,
  nameArabic,
  style: 'Murattal',
  language: 'ar',
}));

export function useAvailableReciters() {
  return { reciters: AVAILABLE_RECITERS };
}
