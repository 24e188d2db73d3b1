/** Such texts know no long press in a browser: a finger that rests asks for the menu there, as the mouse's other button does. */
export const longPressProps = (onLongPress: () => void) => ({
  selectable: false,
  onContextMenu(event: Event) {
    event.preventDefault();
    onLongPress();
  },
});
