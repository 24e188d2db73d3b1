/** A browser's lists know no drag: fingers and wheels move them. */
export const dragProps = (onDrag: () => void) => ({ onTouchMove: onDrag, onWheel: onDrag });
