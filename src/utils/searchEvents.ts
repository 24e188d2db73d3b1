const listeners = new Set<() => void>();

/** The tab bar's search button asks; the screen with the search field listens. */
export const searchEvents = {
  emit(): void {
    listeners.forEach((listener) => listener());
  },
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};
