import { useState } from 'react';
import { useQuranStore } from '@/stores/quranStore';
import type { ReadingVisit } from './readingVisit';

/** The settings that move all verses. */
const MOVING = [
  'readingMode',
  'translationMode',
  'showMeal',
  'selectedMeal',
  'showOkunus',
  'arabicFont',
  'arabicFontSize',
  'mealFontSize',
  'okunusFontSize',
] as const;

/**
 * The verse that the reading view goes to: the one asked for, and after a change
 * of a `MOVING` setting the one that was being read.
 */
export function useScrollTarget(visit: ReadingVisit, verse: number | undefined, surah: number | undefined) {
  // What the visit holds changes without a render.
  'use no memo';
  const layout = useQuranStore((settings) => MOVING.map((name) => settings[name]).join());
  const [target, setTarget] = useState({ layout, scrollToAyet: verse, scrollToSurah: surah, scrollTrigger: 0 });
  if (target.layout === layout) return target;

  const read = visit.first.current;
  const next = {
    ...target,
    ...(read && { scrollToAyet: read.ayet_no, scrollToSurah: read.sure_id }),
    layout,
    scrollTrigger: target.scrollTrigger + 1,
  };
  setTarget(next);
  return next;
}
