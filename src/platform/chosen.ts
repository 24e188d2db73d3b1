/** How a button tells the screen reader that it is the chosen one of several, or that what it turns on is on. */
export const chosen = (isChosen: boolean | undefined) => ({ 'aria-selected': isChosen });
