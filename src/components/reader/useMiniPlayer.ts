import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useAudioPlayer } from '@/contexts/AudioPlayerContext';

/** Above the tab bar. */
const RAISED_BY = 90;
const HEIGHT = 63;
const GAP = 12;

/** Where the small player floats, measured from the screen's lower edge: what must stay in reach keeps clear of it. */
export function useMiniPlayer() {
  const { currentTrack, playbackSource, isDetailScreenActive } = useAudioPlayer();
  const { bottom } = useSafeAreaInsets();
  // The player leads back to a reader: without one there is nothing to show.
  const isShown = currentTrack !== null && playbackSource !== null && !isDetailScreenActive;
  return { isShown, lowerEdge: bottom + RAISED_BY, upperEdge: bottom + RAISED_BY + HEIGHT };
}

/** Apart from the recitation's state, which would draw each list anew with every verse. */
const standing = createStore(() => ({ isShown: false }));

/** For the player itself: tells the lists when it lies over their ends. */
export function useTellLists(isShown: boolean): void {
  useEffect(() => standing.setState({ isShown }), [isShown]);
}

/** The padding below a screen's list: `room`, or as much as its last lines need to scroll above the small player. */
export function useListEnd(room: number): number {
  const { bottom } = useSafeAreaInsets();
  const { isShown } = useStore(standing);
  return bottom + (isShown ? Math.max(room, RAISED_BY + HEIGHT + GAP) : room);
}
