/** Calls back with whether the device is offline: at once, then at every change. */
export function watchOffline(callback: (offline: boolean) => void): () => void {
  const report = () => callback(!navigator.onLine);
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  report();
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}

/** Whether what is sent now may cost the user money. Not every browser tells. */
export async function isOnMobileData(): Promise<boolean> {
  const { connection } = navigator as { connection?: { type?: string } };
  return connection?.type === 'cellular';
}
