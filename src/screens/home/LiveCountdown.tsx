import { useState } from 'react';
import { CountdownPager } from '@/components/countdown/CountdownPager';
import { useEverySecond } from '@/hooks/useEverySecond';
import type { PrayerEntry } from '@/services/prayerTimes';
import { createSecondsUntil, periodSeconds } from '@/utils/timeLeft';

interface LiveCountdownProps {
  current: PrayerEntry;
  next: PrayerEntry;
  timezone: string | undefined;
}

/** Ticks by itself, so that a second draws nothing else of the screen. */
export function LiveCountdown({ current, next, timezone }: LiveCountdownProps) {
  const [secondsUntil] = useState(createSecondsUntil);
  const remaining = useEverySecond(() => secondsUntil(next.time, timezone));
  return (
    <CountdownPager
      currentPrayer={current.name}
      nextPrayer={next.name}
      nextPrayerTime={next.time}
      previousPrayerTime={current.time}
      hours={Math.floor(remaining / 3600)}
      minutes={Math.floor((remaining % 3600) / 60)}
      seconds={remaining % 60}
      remainingSeconds={remaining}
      totalSeconds={periodSeconds(current.time, next.time)}
    />
  );
}
