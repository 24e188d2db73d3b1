import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

const LOWEST = 200;
/** No page becomes higher than this for the sake of another one. */
const COMMON_LIMIT = 360;

/**
 * Pages are equally high, so that nothing moves when one leafs through them. But a long verse would leave the others
 * empty over a whole screen: what goes beyond the limit counts only while its page is in view.
 */
export function usePageHeights(selected: number) {
  const [heights, setHeights] = useState<readonly number[]>([]);
  const common = Math.min(Math.max(LOWEST, ...heights), COMMON_LIMIT);
  return {
    /** The height that every page has at least. */
    common,
    /** The height of the window on the pages; undefined until they have been measured. */
    visible: heights[selected] === undefined ? undefined : Math.max(common, heights[selected]),
    measure: (index: number) => (event: LayoutChangeEvent) => {
      const { height } = event.nativeEvent.layout;
      setHeights((known) => {
        if (known[index] === height) return known;
        const next = [...known];
        next[index] = height;
        return Array.from(next, (value) => value ?? 0);
      });
    },
  };
}
