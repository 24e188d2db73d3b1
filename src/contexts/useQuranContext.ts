// No screen leads here: see "On no screen" in docs/lookup.md.
import { use } from 'react';
import { useProgressStore } from '@/stores/progressStore';
import { QuranContext } from './QuranContext';

interface LastRead {
  surahNumber: number;
  verseNumber: number;
}

/** Apart from the provider, so that the start of the app doesn't wait for the reading progress. */
export function useQuranContext() {
  const value = use(QuranContext);
  if (!value) throw new Error('useQuranContext must be used within a QuranProvider');
  const cursor = useProgressStore((state) => state.cursor);
  const setCursor = useProgressStore((state) => state.setCursor);
  return {
    ...value,
    lastRead: {
      surahNumber: cursor.surahId,
      verseNumber: cursor.verseNumber,
      timestamp: cursor.timestamp,
      page: cursor.pageNumber,
      juz: cursor.juzNumber,
    },
    updateLastRead({ surahNumber, verseNumber }: Partial<LastRead>): void {
      if (!surahNumber && !verseNumber) return;
      setCursor({ surahId: surahNumber ?? cursor.surahId, verseNumber: verseNumber ?? cursor.verseNumber });
    },
  };
}
