const listeners = new Set<() => void>();

/** Called when the user has deleted their data: forget what is held and drop pending writes, or it comes back. */
export function onDataCleared(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function announceDataCleared(): void {
  for (const listener of [...listeners]) listener();
}
