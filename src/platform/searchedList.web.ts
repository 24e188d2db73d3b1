/** For a list that a text field searches. It never sends the keyboard away: a browser would do so at any scrolling, not just at a finger's. */
export const searchedList = { keyboardShouldPersistTaps: 'handled' } as const;
