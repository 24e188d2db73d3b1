/** Carries news from where something happens to whoever wants to know. */
export function createSignal<News extends unknown[] = []>() {
  const listeners = new Set<(...news: News) => void>();
  return {
    emit(...news: News): void {
      // From a copy, so that whoever joins meanwhile waits for the next time.
      for (const listener of [...listeners]) listener(...news);
    },
    /** Returns the way to stop. */
    subscribe(listener: (...news: News) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}
