import { useState } from 'react';
import { useReadingMode } from '@/stores/quranStore';
import type { ReadingVisit } from './readingVisit';

/** The verse that the reading view goes to: the one asked for, and in another reading mode the one that was being read. */
export function useScrollTarget(visit: ReadingVisit, verse: number | undefined, surah: number | undefined) {
  // What the visit holds changes without a render.
  'use no memo';
  const readingMode = useReadingMode();
  const [target, setTarget] = useState({ readingMode, scrollToAyet: verse, scrollToSurah: surah, scrollTrigger: 0 });
  if (target.readingMode === readingMode) return target;

  const read = visit.first.current;
  const next = {
    ...target,
    ...(read && { scrollToAyet: read.ayet_no, scrollToSurah: read.sure_id }),
    readingMode,
    scrollTrigger: target.scrollTrigger + 1,
  };
  setTarget(next);
  return next;
}
