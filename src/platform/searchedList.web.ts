/** For a list that a text field searches. It leaves the keyboard be: a browser takes the focus at any scrolling, not just at a finger's. */
export const searchedList = { keyboardShouldPersistTaps: 'handled' } as const;
