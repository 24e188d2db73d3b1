/** Will greet on holy days and Fridays; draws nothing yet. */
export const VisualSlider = (_: { items: unknown[] }) => null;
