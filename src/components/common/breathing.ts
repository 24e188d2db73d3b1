/**
 * The style of a Reanimated view that breathes, each way in `legMs`. The device does it by itself: an animated
 * value would have a browser draw the view anew sixty times a second.
 */
export const breathing = (faintest: number, fullest: number, legMs: number) =>
  ({
    animationName: { from: { opacity: faintest }, to: { opacity: fullest } },
    animationDuration: legMs,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  }) as const;
