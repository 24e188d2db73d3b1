/** For a vertical list: tells when the user begins to move it, not when a program does. */
export const dragProps = (onDrag: () => void) => ({ onScrollBeginDrag: onDrag });
