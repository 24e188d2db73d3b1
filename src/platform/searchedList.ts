/** For a list that a text field searches: a tap on it counts at once, and moving it sends away the keyboard, which covers its end. */
export const searchedList = { keyboardShouldPersistTaps: 'handled', keyboardDismissMode: 'on-drag' } as const;
