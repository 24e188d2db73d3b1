/** For a text within a text. In a browser that knows no long press, but a finger that rests asks for the menu, as a right click does. */
export const longPressProps = (onLongPress: () => void) => ({
  selectable: false,
  onContextMenu(event: Event) {
    event.preventDefault();
    onLongPress();
  },
});
