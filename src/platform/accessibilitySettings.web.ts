type Listener = (on: boolean) => void;

function watch(query: string, listener: Listener) {
  const media = matchMedia(query);
  const tell = () => listener(media.matches);
  tell();
  media.addEventListener('change', tell);
  return () => media.removeEventListener('change', tell);
}

/** Tells whether the user asked for less motion, once known and at every change; returns the way to stop. */
export const watchReduceMotion = (listener: Listener) => watch('(prefers-reduced-motion: reduce)', listener);

/** Tells whether the user asked for fewer see-through surfaces, once known and at every change; returns the way to stop. */
export const watchReduceTransparency = (listener: Listener) => watch('(prefers-reduced-transparency: reduce)', listener);

/** Whether a screen reader is on, a browser keeps to itself. */
export const watchScreenReader = (_: Listener) => () => {};
