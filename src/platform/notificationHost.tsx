/** Stands once, below the app's providers: a browser's page shows its notifications there, the phone has its own place for them. */
export function NotificationHost(): null {
  return null;
}
