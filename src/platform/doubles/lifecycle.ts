const foreground = new Set<() => void>();
const background = new Set<() => void>();
let inForeground = true;

function listen(listeners: Set<() => void>, callback: () => void) {
  listeners.add(callback);
  return () => {
    listeners.delete(callback);
  };
}

export const onForeground = (callback: () => void) => listen(foreground, callback);
export const onBackground = (callback: () => void) => listen(background, callback);
export const isInForeground = () => inForeground;

export function leaveApp(): void {
  inForeground = false;
  [...background].forEach((callback) => callback());
}

export function returnToApp(): void {
  inForeground = true;
  [...foreground].forEach((callback) => callback());
}
