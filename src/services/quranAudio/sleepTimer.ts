import { MINUTE_MS } from '@/utils/wallClock';

/** Instead of minutes: the end comes with the surah that is playing. */
const AFTER_THIS_SURAH = -1;

export function createSleepTimer(onEnd: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let endsAt = 0;
  let duration = 0;

  const cancel = () => {
    clearTimeout(timer);
    endsAt = 0;
    duration = 0;
  };

  return {
    /** Anything but minutes or -1 only ends the timer that runs. */
    set(minutes: number) {
      cancel();
      if (minutes === AFTER_THIS_SURAH) duration = minutes;
      if (!(minutes > 0)) return;
      duration = minutes;
      endsAt = Date.now() + minutes * MINUTE_MS;
      timer = setTimeout(onEnd, minutes * MINUTE_MS);
    },
    cancel,
    /** For the background, where the timer itself doesn't run. */
    isOver: () => endsAt > 0 && Date.now() >= endsAt,
    endsWithSurah: () => duration === AFTER_THIS_SURAH,
    /** In seconds; -1 for the end of the surah, 0 when none is set. */
    remaining: () => (endsAt ? Math.max(0, Math.ceil((endsAt - Date.now()) / 1000)) : duration),
    /** In minutes, as it was set; -1 and 0 as in `remaining`. */
    duration: () => duration,
  };
}
