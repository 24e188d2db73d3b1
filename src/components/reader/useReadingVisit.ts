import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { onBackground, onForeground } from '@/platform/lifecycle';
import type { ReadingVisit } from './readingVisit';

/** Keeps where reading stands and what was read, whichever way the reader is left. */
export function useReadingVisit(visit: ReadingVisit, isPlaying: boolean): void {
  const save = useEffectEvent(() => visit.save(isPlaying ? 'audio' : 'manual'));
  useEffect(() => {
    // Android ends apps in the background without a word.
    const stopSaving = onBackground(() => {
      save();
      visit.pause();
    });
    const stopResuming = onForeground(visit.resume);
    return () => {
      stopSaving();
      stopResuming();
      save();
    };
  }, [visit]);
  // Another reader may lie above this one.
  useFocusEffect(
    useCallback(() => {
      visit.resume();
      return visit.pause;
    }, [visit]),
  );
}
