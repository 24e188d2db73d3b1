const watchers = new Set<(offline: boolean) => void>();
let offline = false;

export function watchOffline(callback: (offline: boolean) => void): () => void {
  watchers.add(callback);
  callback(offline);
  return () => {
    watchers.delete(callback);
  };
}

export function reportOffline(next: boolean): void {
  offline = next;
  watchers.forEach((callback) => callback(next));
}
