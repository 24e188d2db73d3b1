/** For what only fingers press: no key gets there, nor the focus of a dialog that looks for its first control. */
export const unfocusable = { tabIndex: null as unknown as undefined };
