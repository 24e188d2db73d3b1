/** For what only fingers press: no key gets there. */
export const unfocusable = { focusable: false } as const;
