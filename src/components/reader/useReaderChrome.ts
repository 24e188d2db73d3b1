import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { watchScreenReader } from '@/platform/accessibilitySettings';
import { nativeDriver } from '@/platform/nativeDriver';
import { triggerHaptic } from '@/utils/haptics';
import { createSignal } from '@/utils/signal';
import { AT_TOP, followScroll } from './chromeRule';

const DURATION_MS = 200;

/** Shows and hides the reader's header and footer without drawing the reader anew. */
function createReaderChrome() {
  /** 1 while they are shown, 0 while they are hidden. */
  const shown = new Animated.Value(1);
  const changes = createSignal();
  let trace = AT_TOP;
  let isHeld = false;

  const turn = (wanted: typeof trace) => {
    const next = isHeld ? { ...wanted, isShown: true } : wanted;
    const hasChanged = next.isShown !== trace.isShown;
    trace = next;
    if (!hasChanged) return;
    Animated.timing(shown, {
      toValue: next.isShown ? 1 : 0,
      duration: DURATION_MS,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }).start();
    changes.emit();
  };
  return {
    shown,
    subscribe: (listener: () => void) => changes.subscribe(listener),
    isShown: () => trace.isShown,
    show: () => turn({ ...trace, isShown: true }),
    /** A screen reader finds nothing that is hidden, and its user wouldn't know how to bring it back. */
    hold(isOn: boolean) {
      isHeld = isOn;
      turn(trace);
    },
    toggleChrome() {
      triggerHaptic('selection');
      turn({ ...trace, isShown: !trace.isShown });
    },
    handleScrollForChrome: (offset: number, isByUser?: boolean) => turn(followScroll(trace, offset, isByUser)),
  };
}
export type ReaderChrome = ReturnType<typeof createReaderChrome>;

export function useReaderChrome(): ReaderChrome {
  const [chrome] = useState(createReaderChrome);
  useEffect(() => watchScreenReader(chrome.hold), [chrome]);
  return chrome;
}
