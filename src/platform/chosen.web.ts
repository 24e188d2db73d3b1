/** Browsers take `aria-selected` from tabs and options alone. */
export const chosen = (isChosen: boolean | undefined) => ({ 'aria-pressed': isChosen });
