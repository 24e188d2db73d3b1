import { useEffect, useState } from 'react';
import { wordTimingService } from '@/services/wordTimingService';
import type { WordTiming } from '@/utils/wordTimings';

/** When each word of a recited verse is heard; null until that is known, and where nobody knows. */
export function useWordTimings(surah: number, verse: number, reciter: string): readonly WordTiming[] | null {
  const asked = `${reciter}:${surah}:${verse}`;
  const [known, setKnown] = useState({ asked, timings: wordTimingService.getVerseTimings({ reciter, surah }, verse) });
  useEffect(() => {
    let isWanted = true;
    void wordTimingService.fetchSurahTimings({ reciter, surah }).then((timings) => {
      if (isWanted) setKnown({ asked, timings: timings.get(verse) ?? null });
    });
    return () => {
      isWanted = false;
    };
  }, [asked, reciter, surah, verse]);
  return known.asked === asked ? known.timings : null;
}
