/** For a list that a text field searches: its taps count at once, and whoever moves it sends the keyboard away, which lies over its end. */
export const searchedList = { keyboardShouldPersistTaps: 'handled', keyboardDismissMode: 'on-drag' } as const;
