/** Lets keys go through tabs and radio buttons, and choose them. A phone sees to it by itself. */
export function useChoiceKeys(): void {}
