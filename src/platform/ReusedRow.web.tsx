import { type RefObject, useEffect, useLayoutEffect } from 'react';
import { View } from 'react-native';
import type { ReusedRowProps } from './ReusedRow';

const indexes = new WeakMap<Element, number>();
/** Rows that hold another item since they were last put in order. */
const reused = new WeakSet<Element>();

/** Moves only the rows in `reused`: a row that moves in the page loses the focus. */
function putInOrder(list: Element): void {
  const rows = [...list.children].filter((row) => indexes.has(row)).sort((a, b) => indexes.get(a)! - indexes.get(b)!);
  rows.forEach((row, place) => {
    if (!reused.delete(row)) return;
    if (place > 0) rows[place - 1]!.after(row);
    else list.prepend(row);
  });
}

/** Keys and screen readers go through a page as it is written, not as it looks. */
export function ReusedRow({ index, ref, ...props }: ReusedRowProps) {
  const row = ref as unknown as RefObject<Element>;
  useLayoutEffect(() => {
    indexes.set(row.current, index);
    reused.add(row.current);
  }, [row, index]);
  // After the layout effects of all rows, so that each has its new index.
  useEffect(() => putInOrder(row.current.parentElement!), [row, index]);
  return <View ref={ref} {...props} />;
}

/** In points, below and above what is in sight: whoever goes from verse to verse by keyboard needs the next one to be there. */
export const DRAWN_AHEAD = 1500;
