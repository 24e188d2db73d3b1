import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAudioPlayer } from '@/contexts/AudioPlayerContext';

/** Above the tab bar. */
const RAISED_BY = 90;
const HEIGHT = 63;

/** Where the small player floats, measured from the screen's lower edge: what must stay in reach keeps clear of it. */
export function useMiniPlayer() {
  const { currentTrack, isDetailScreenActive } = useAudioPlayer();
  const { bottom } = useSafeAreaInsets();
  return { isShown: currentTrack !== null && !isDetailScreenActive, lowerEdge: bottom + RAISED_BY, upperEdge: bottom + RAISED_BY + HEIGHT };
}
