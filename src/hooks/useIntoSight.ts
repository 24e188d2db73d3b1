import { type ComponentRef, useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';
import { useReducedMotion } from './useReducedMotion';

interface Sight {
  /** How many points of the list are covered at its top and its bottom. */
  top: number;
  bottom: number;
  /** Jumps there instead of scrolling: for a list that is only just opening. */
  isAtOnce?: boolean;
}

/** Lets what opens in a list come into sight as a whole; what is too high for that, from its top on. */
export function useIntoSight({ top, bottom, isAtOnce = false }: Sight) {
  const reduced = useReducedMotion();
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const bringIntoSight = (view: HostInstance): void => {
    const list = scroll.current;
    // By places on the screen: how far the list has been scrolled is known to no script.
    list?.getNativeScrollRef()?.measureInWindow((_left, listTop, _width, listHeight) =>
      list.getInnerViewRef()?.measureInWindow((_contentLeft, contentTop) =>
        view.measureInWindow((_viewLeft, viewTop, _viewWidth, height) => {
          const below = viewTop + height + bottom - (listTop + listHeight);
          const hidden = Math.min(below, viewTop - top - listTop);
          if (hidden > 0) list.scrollTo({ y: listTop - contentTop + hidden, animated: !isAtOnce && !reduced });
        }),
      ),
    );
  };
  return { scroll, bringIntoSight };
}
