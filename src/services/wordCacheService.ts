import type { LanguageCode } from '@/i18n';
import { fetchKelimelerBySure } from '@/services/contentApi/client';
import type { ContentWord } from '@/services/contentApi/records';
import { createBoundedCache } from './boundedCache';

type SurahWords = ReadonlyMap<number, readonly ContentWord[]>;
interface Question {
  /** Of the words' meanings. */
  language: LanguageCode;
  surah: number;
}

/** In surahs. */
const MAX_CACHE = 8;

async function fetchWords({ surah }: Question): Promise<SurahWords> {
  const verses = new Map<number, ContentWord[]>();
  for (const word of await fetchKelimelerBySure(surah)) {
    const verse = verses.get(word.ayet_no);
    if (verse) verse.push(word);
    else verses.set(word.ayet_no, [word]);
  }
  return verses;
}

class WordCacheService {
  private readonly surahs = createBoundedCache(MAX_CACHE, fetchWords, new Map());

  /** What is in memory, without asking the backend. */
  getVerseWords(question: Question, verse: number): readonly ContentWord[] | null {
    return this.surahs.peek(question)?.get(verse) ?? null;
  }

  /** By verse number; empty where the backend doesn't answer. */
  fetchSurahWords(question: Question): Promise<SurahWords> {
    return this.surahs.get(question);
  }

  clearCache(): void {
    this.surahs.clear();
  }
}

export const wordCacheService = new WordCacheService();
