import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { useAudioPlayer } from '@/contexts/AudioPlayerContext';
import type { ContentVerse } from '@/services/contentApi';
import type { EntryContext } from '@/stores/progressStore';
import { hapticMedium } from '@/utils/haptics';
import { versesOn } from './mushafPages';
import type { VisibleVerse } from './types';
import { verseIndexIn } from './verseIndexIn';

interface ReaderAudioOptions {
  ayetler: readonly ContentVerse[];
  title: string;
  entryContext: EntryContext;
  contextId: number;
  /** Where recitation begins when no verse was chosen. */
  firstVisibleAyetRef: RefObject<Pick<VisibleVerse, 'sure_id' | 'ayet_no'> | null | undefined>;
}

/** The recitation as one reader steers it. The position isn't in it: whoever shows that listens to it alone. */
export function useReaderAudio({ ayetler, title, entryContext, contextId, firstVisibleAyetRef }: ReaderAudioOptions) {
  const audioPlayer = useAudioPlayer();
  const [playerCollapsed, setCollapsed] = useState(true);

  const enter = useEffectEvent(() => audioPlayer.enterReader({ entryContext, contextId }));
  const leave = useEffectEvent(() => audioPlayer.leaveReader());
  useEffect(() => {
    enter();
    return () => leave();
  }, []);

  const playFromIndex = (index: number) => {
    // The picture of a page may be there without its verses.
    const verses = ayetler.length
      ? ayetler.map(({ sure_id, ayet_no, sure_adi }) => ({ sure_id, ayet_no, sure_adi: sure_adi || title }))
      : versesOn(contextId, { ayetler, entryContext }).map(({ sure_id, ayet_no }) => ({ sure_id, ayet_no, sure_adi: title }));
    audioPlayer.playList(verses, index, { entryContext, contextId });
  };
  const playFrom = (verse: Pick<VisibleVerse, 'sure_id' | 'ayet_no'> | null | undefined) =>
    playFromIndex(verseIndexIn(ayetler, verse?.ayet_no, verse?.sure_id));

  const handlePlayVerse = (verse: ContentVerse) => {
    hapticMedium();
    playFrom(verse);
  };
  return {
    audioPlayer,
    // The recitation goes on while the next verse loads.
    isPlaying: audioPlayer.isPlaying || audioPlayer.isLoading,
    currentPlayingVerse: audioPlayer.currentTrack?.verseNumber ?? 1,
    playerCollapsed,
    setPlayerCollapsed(isCollapsed: boolean) {
      setCollapsed(isCollapsed);
      if (isCollapsed) audioPlayer.collapsePlayer();
      else audioPlayer.expandPlayer();
    },
    /** A page is recited without its texts; a surah or juz only once they are there. */
    canPlay: audioPlayer.currentTrack !== null || ayetler.length > 0 || entryContext === 'page',
    playFromIndex,
    handlePlayVerse,
    /** Plays the verse again and again. */
    handleRepeatVerse(verse: ContentVerse) {
      handlePlayVerse(verse);
      audioPlayer.setABRepeat(verse.ayet_no, verse.ayet_no);
    },
    handleTogglePlay() {
      hapticMedium();
      if (audioPlayer.currentTrack) audioPlayer.togglePlayPause();
      else playFrom(firstVisibleAyetRef.current);
    },
  };
}
