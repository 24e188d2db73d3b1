/** So near the top the reader's frame always shows. */
const TOP = 100;
/** What the page has to move before the frame changes again. */
const REST = 40;
/** So far in one direction counts as reading on, or as going back. */
const RUN = 15;

export interface ScrollTrace {
  isShown: boolean;
  offset: number;
  /** How far the page has moved in one direction. */
  run: number;
  /** Where scrolling last showed or hid the frame. */
  turnedAt: number;
}

export const AT_TOP: ScrollTrace = { isShown: true, offset: 0, run: 0, turnedAt: 0 };

/** Reading on hides the reader's frame, going back shows it. What the program scrolls leaves it as it is. */
export function followScroll(trace: ScrollTrace, offset: number, isByUser = true): ScrollTrace {
  if (!isByUser) return { ...trace, offset, run: 0, turnedAt: offset };
  const step = offset - trace.offset;
  const run = step * trace.run >= 0 ? trace.run + step : step;
  const next = { ...trace, offset, run };
  if (Math.abs(offset - trace.turnedAt) < REST) return next;
  const isShown = offset < TOP || run < -RUN || (trace.isShown && run <= RUN);
  return isShown === trace.isShown ? next : { isShown, offset, run: 0, turnedAt: offset };
}
