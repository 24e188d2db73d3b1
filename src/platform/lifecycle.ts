import { AppState } from 'react-native';

function watch(toForeground: boolean, callback: () => void): () => void {
  let isActive = AppState.currentState === 'active';
  const subscription = AppState.addEventListener('change', (state) => {
    const wasActive = isActive;
    isActive = state === 'active';
    if (isActive !== wasActive && isActive === toForeground) callback();
  });
  return () => subscription.remove();
}

/** Calls back each time the app comes back to the foreground; returns the way to stop. */
export const onForeground = (callback: () => void) => watch(true, callback);

/** Calls back each time the app leaves the foreground: the last moment to write something. */
export const onBackground = (callback: () => void) => watch(false, callback);

export function isInForeground(): boolean {
  // Null until the platform has told: the app has just been started by a user.
  return AppState.currentState !== 'background';
}
