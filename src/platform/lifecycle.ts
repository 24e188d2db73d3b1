import { AppState } from 'react-native';

/** Calls back each time the app comes back to the foreground; returns the way to stop. */
export function onForeground(callback: () => void): () => void {
  let state = AppState.currentState;
  const subscription = AppState.addEventListener('change', (next) => {
    const came = next === 'active' && state !== 'active';
    state = next;
    if (came) callback();
  });
  return () => subscription.remove();
}

/** Calls back each time the app leaves the foreground: the last moment to write something. */
export function onBackground(callback: () => void): () => void {
  let state = AppState.currentState;
  const subscription = AppState.addEventListener('change', (next) => {
    const left = next !== 'active' && state === 'active';
    state = next;
    if (left) callback();
  });
  return () => subscription.remove();
}

export function isInForeground(): boolean {
  // Null until the platform has told: the app has just been started by a user.
  return AppState.currentState !== 'background';
}
