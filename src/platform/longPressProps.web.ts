/** For a text within a text, which knows no long press here: a finger that rests on it asks for the menu, as a right click does. */
export const longPressProps = (onLongPress: () => void) => ({
  selectable: false,
  onContextMenu(event: Event) {
    event.preventDefault();
    onLongPress();
  },
});
