// No screen leads here: see "On no screen" in docs/lookup.md.
export type MemoryMode = 'surah' | 'juz' | 'page';

export interface SurahMemoryEntry {
  /** The furthest verse read. */
  highestVerse: number;
  isCompleted: boolean;
}

export interface JuzMemoryEntry {
  readPages: readonly number[];
  /** 20 unless told. */
  totalPages?: number;
  isCompleted?: boolean;
}

interface Completed {
  completed: number;
  total: number;
  percentage: number;
}

export interface MemorySummary {
  surah: Completed;
  juz: Completed;
  page: { read: number; total: number; percentage: number };
}

export interface SurahMemoryItem {
  id: number;
  name: string;
  nameArabic: string;
  totalVerses: number;
}

export const shareOf = (part: number, whole: number): number => (whole > 0 ? Math.round((part / whole) * 100) : 0);
