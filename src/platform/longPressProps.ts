/** For a text within a text, which is no `Pressable`. */
export const longPressProps = (onLongPress: () => void) => ({ onLongPress });
