import { useEffect, useRef } from 'react';
import { announce } from '@/platform/announce';
import { hapticLight, hapticSuccess } from '@/utils/haptics';
import { ALIGN_NEAR } from '@/utils/qiblaCalculations';
import { getA11yMessage, type Guidance } from './guidance';
import { useAlignment } from './useAlignment';

interface FeedbackProps {
  guidance: Guidance;
  /** Whether there is a heading to speak of. */
  hasHeading: boolean;
  /** Muted, or not before the user's eyes. */
  isSilent: boolean;
}

/** How long the screen reader rests before it speaks of the way still to turn. */
const PAUSE_MS = 5000;

const NEARNESS = { from: ALIGN_NEAR, until: ALIGN_NEAR + 1 };

/** Lets the user feel and hear how they come near the Qibla, and that they have arrived. */
export function useQiblaFeedback({ guidance: { isAligned, turn }, hasHeading, isSilent }: FeedbackProps): void {
  const { angle, direction } = turn;
  const isAround = useAlignment(angle, NEARNESS);
  const isNear = hasHeading && !isAligned && isAround;
  const last = useRef({ isAligned: false, isNear: false, spokenAt: 0, text: '' });

  useEffect(() => {
    const before = last.current;
    last.current = { ...before, isAligned, isNear };
    if (isSilent || !hasHeading) return;
    if (isAligned) {
      if (before.isAligned) return;
      hapticSuccess();
      announce(getA11yMessage(angle, direction, true));
      return;
    }
    const text = getA11yMessage(angle, direction, false);
    const speak = () => {
      last.current = { isAligned, isNear, spokenAt: Date.now(), text };
      announce(text);
    };
    if (isNear && !before.isNear) {
      hapticLight();
      speak();
      return;
    }
    if (text === before.text) return;
    const pause = before.spokenAt + PAUSE_MS - Date.now();
    if (pause < 0) {
      speak();
      return;
    }
    // Not left to the next heading: a phone that is held still brings none.
    const timer = setTimeout(speak, pause);
    return () => clearTimeout(timer);
  }, [isAligned, isNear, isSilent, hasHeading, angle, direction]);
}
