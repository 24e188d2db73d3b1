import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { onBackground, onForeground } from '@/platform/lifecycle';
import type { ReadingVisit } from './readingVisit';

/** Keeps where reading stands and what was read, whichever way the reader is left. */
export function useReadingVisit(visit: ReadingVisit, isPlaying: boolean): void {
  const { isFocused } = useNavigation();
  const save = useEffectEvent(() => visit.save(isPlaying ? 'audio' : 'manual'));
  const resume = useEffectEvent(() => {
    if (isFocused()) visit.resume();
  });
  useEffect(() => {
    // Android ends apps in the background without a word.
    const stopSaving = onBackground(() => {
      save();
      visit.pause();
    });
    const stopResuming = onForeground(() => resume());
    return () => {
      stopSaving();
      stopResuming();
      save();
    };
  }, [visit]);
  // Another screen may lie above this one, even another reader.
  useFocusEffect(
    useCallback(() => {
      visit.resume();
      return visit.pause;
    }, [visit]),
  );
}
