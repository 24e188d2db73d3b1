import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLanguage } from '@/contexts/LanguageContext';
import { getApiLanguage } from '@/services/apiClient';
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
import type { ContentHadith, ContentSearchResult } from './records';

const failureText = (error: unknown) => messageOf(error) || 'Veri yüklenemedi';

interface Loaded<T> {
  data: T | null;
  error: string | null;
  /** What the last end of a load was about, and which try it was. */
  question?: string;
  attempt?: number;
}

/**
 * Loads on opening and again whenever the language or the subject changes.
 * What was there stays until something better has come, and so does the error of this subject. Nothing loads without one.
 */
function useLoaded<T>(subject: string | number | null, fetch: () => Promise<T>) {
  const { language, isLoaded } = useLanguage();
  const [loaded, setLoaded] = useState<Loaded<T>>({ data: null, error: null });
  const [attempt, setAttempt] = useState(0);
  const loads = useNewest();
  const waiting = useRef<((worked: boolean) => void)[]>([]);
  const question = isLoaded && subject !== null ? JSON.stringify([language, subject]) : undefined;

  const load = useEffectEvent(() => {
    const isNewest = loads.begin();
    if (!question) return;
    const end = (next: (before: Loaded<T>) => Loaded<T>, worked: boolean) => {
      if (!isNewest()) return;
      setLoaded(next);
      waiting.current.splice(0).forEach((tell) => tell(worked));
    };
    fetch().then(
      (data) => end(() => ({ data, error: null, question, attempt }), true),
      (reason: unknown) => end(({ data }) => ({ data, error: failureText(reason), question, attempt }), false),
    );
  });
  useEffect(() => load(), [question, attempt]);

  const isAnswered = question !== undefined && loaded.question === question;
  const isLoading = !isAnswered || loaded.attempt !== attempt;
  /** Loads anew; resolves with whether that worked. */
  const reload = () =>
    new Promise<boolean>((resolve) => {
      waiting.current.push(resolve);
      setAttempt((count) => count + 1);
    });
  return { data: loaded.data, state: { isLoading, error: isAnswered ? loaded.error : null, reload }, setLoaded };
}

const numberWithin = (number: number | null | undefined, most: number) =>
  number && number >= 1 && number <= most ? number : null;

export function useEsmaList() {
  const { data, state } = useLoaded('all', fetchAllEsma);
  return { esmaList: data ?? [], ...state };
}

export function useDuaList(category?: string) {
  const { data, state } = useLoaded(category ?? '', () => Promise.all([fetchDualar(category), fetchDuaKategorileri()]));
  const [dualar, kategoriler] = data ?? [[], []];
  return { dualar, kategoriler, ...state };
}

export function useHadisList(limit = 50) {
  const { data, state, setLoaded } = useLoaded(limit, () => fetchHadisler(limit, 0));

  /** Resolves with how many hadiths the page had, or null if it didn't come. */
  const loadMore = async (offset: number): Promise<number | null> => {
    const askedIn = getApiLanguage();
    let found: number | null = null;
    const change = await fetchHadisler(limit, offset).then(
      // Put where it belongs, so that a page asked for twice shows once.
      (page) => {
        found = page.length;
        return (known: ContentHadith[]) => ({ data: [...known.slice(0, offset), ...page], error: null });
      },
      (reason: unknown) => () => ({ error: failureText(reason) }),
    );
    if (askedIn === getApiLanguage()) setLoaded((before) => ({ ...before, ...change(before.data ?? []) }));
    return found;
  };
  return { hadisler: data ?? [], ...state, loadMore };
}

export function useSurahList() {
  const { data, state } = useLoaded('all', fetchSureler);
  return { sureler: data ?? [], ...state };
}

export function useJuzList() {
  const { data, state } = useLoaded('all', fetchJuzlar);
  return { juzlar: data ?? [], ...state };
}

export function useSurah(surah: number | null | undefined) {
  const { data, state } = useLoaded(surah || null, () => fetchSure(surah!));
  return { surah: data?.surah ?? null, ayetler: data?.verses ?? [], ...state };
}

export function useCuz(juz: number | null | undefined) {
  const { data, state } = useLoaded(numberWithin(juz, JUZ_COUNT), () => fetchAyetlerByCuz(juz!));
  return { ayetler: data ?? [], ...state };
}

export function usePage(page: number | null | undefined) {
  const { data, state } = useLoaded(numberWithin(page, PAGE_COUNT), () => fetchAyetlerByPage(page!));
  return { ayetler: data ?? [], ...state };
}

export function useMushafPage(page: number | null | undefined) {
  const { data, state } = useLoaded(numberWithin(page, PAGE_COUNT), () => fetchMushafPage(page!));
  return { metadata: data, ...state };
}

export function useMushafIndex() {
  const { data, state } = useLoaded('all', fetchMushafIndex);
  return { index: data?.pages ?? [], ...state };
}

const VERSES_AT_A_TIME = 30;

/** A surah that is shown piece by piece. */
export function usePaginatedSurah(surahNumber: number | null | undefined) {
  const { surah, ayetler: all, isLoading, error, reload } = useSurah(surahNumber);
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
    reload,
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
      (reason: unknown) => ({ results, error: failureText(reason) }),
    );
    if (isNewest()) setFound({ language, isLoading: false, ...end });
  };
  return { results, isLoading, error, search, clear };
}

/** Commentaries on a verse by their source, with the second translation among them. */
export function useTafsir(surah: number | null | undefined, verse: number | null | undefined) {
  const { data, state } = useLoaded(surah && verse ? `${surah}:${verse}` : null, async () => {
    const { tefsir, ...translations } = await fetchAyet(surah!, verse!);
    const { key, field } = MEAL_CONFIGS[1];
    const texts: Record<string, string> = typeof tefsir === 'string' ? (tefsir ? { diyanet: tefsir } : {}) : { ...tefsir };
    if (translations[field]) texts[key] = translations[field];
    if (!texts.diyanet && !texts[key]) throw new Error('Bu ayet icin tefsir verisi bulunamadi');
    return texts;
  });
  return { tafsir: data, ...state, refresh: state.reload, isLoading: state.isLoading && !!surah && !!verse };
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
