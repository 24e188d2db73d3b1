import { useEffect, useState } from 'react';
import { soundService } from '@/services/soundService';
import { hapticLight } from '@/utils/haptics';
import { useNewest } from '@/utils/newest';

type Play = (id: string, onFinished: () => void) => Promise<void>;

/** Lets the user hear one sound after another; `playing` is the one that sounds. */
export function useSoundPreview(play: Play) {
  const [playing, setPlaying] = useState<string>();
  const previews = useNewest();
  useEffect(() => () => void soundService.stopAdhan(), []);

  const stop = () => {
    previews.cancel();
    setPlaying(undefined);
    void soundService.stopAdhan();
  };
  const toggle = (id: string) => {
    hapticLight();
    if (playing === id) {
      stop();
      return;
    }
    const isNewest = previews.begin();
    const finish = () => {
      if (isNewest()) setPlaying(undefined);
    };
    setPlaying(id);
    // Another sound would end the one before, but the silent row plays none.
    void soundService.stopAdhan();
    play(id, finish).catch(finish);
  };
  return { playing, toggle, stop };
}
