import { apiGet } from '@/services/apiClient';
import { isRecord } from '@/utils/json';
import { SURAH_COUNT } from '@/utils/verseIndex';
import type { WordTiming } from '@/utils/wordTimings';
import { createBoundedCache } from './boundedCache';

/** By verse number, each in the order of its words. */
type SurahTimings = ReadonlyMap<number, readonly WordTiming[]>;
interface Recitation {
  reciter: string;
  surah: number;
}

/** In surahs, each reciter's counted apart. */
const MAX_CACHE = 10;

async function fetchTimings({ reciter, surah }: Recitation): Promise<SurahTimings> {
  const sent = await apiGet<unknown>(`/content/word-timings/${encodeURIComponent(reciter)}/${surah}`);
  const verses = Object.entries(isRecord(sent) ? sent : {}).flatMap(([verse, timings]) =>
    Number(verse) && Array.isArray(timings)
      ? [[Number(verse), [...(timings as WordTiming[])].sort((a, b) => a.wordPosition - b.wordPosition)] as const]
      : [],
  );
  return new Map(verses);
}

const exists = ({ reciter, surah }: Recitation) => reciter !== '' && surah >= 1 && surah <= SURAH_COUNT;

class WordTimingService {
  private readonly surahs = createBoundedCache(MAX_CACHE, fetchTimings, new Map());

  /** What is in memory, without asking the backend. */
  getVerseTimings(recitation: Recitation, verse: number): readonly WordTiming[] | null {
    return this.surahs.peek(recitation)?.get(verse) ?? null;
  }

  hasSurah(recitation: Recitation): boolean {
    return this.surahs.peek(recitation) !== undefined;
  }

  /** Empty where the backend doesn't answer. The surahs beside it follow, since recitation may run on into them. */
  async fetchSurahTimings(recitation: Recitation): Promise<SurahTimings> {
    if (!exists(recitation)) return new Map();
    const timings = await this.surahs.get(recitation);
    this.prefetchAdjacent(recitation);
    return timings;
  }

  prefetchAdjacent(recitation: Recitation): void {
    for (const beside of [1, -1]) {
      const neighbour = { ...recitation, surah: recitation.surah + beside };
      if (exists(neighbour)) void this.surahs.get(neighbour);
    }
  }

  clearCache(): void {
    this.surahs.clear();
  }
}

export const wordTimingService = new WordTimingService();
