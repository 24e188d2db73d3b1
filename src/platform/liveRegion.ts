/**
 * Has the screen reader tell what changes in a view or a text. `aria-live` alone doesn't on Android: texts don't know it,
 * and a view that only groups others isn't made there unless it is told not to collapse.
 */
export const liveRegion = { accessibilityLiveRegion: 'polite', collapsable: false } as const;
