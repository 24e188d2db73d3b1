import type * as CrashReporter from '@sentry/react-native';

let reporter: typeof CrashReporter | undefined;

/**
 * Starts crash reporting where the build names an address for it.
 * A report holds the error and the device, never a place or a text of the user's: no traces, no trail of requests
 * and touches, no names of files and people.
 */
export function startCrashReports(): void {
  // Written out in full, since the bundler drops the whole library from builds without an address.
  if (process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS) {
    // eslint-disable-next-line @typescript-eslint/no-require-imports
    const started: typeof CrashReporter = require('@sentry/react-native');
    started.init({
      dsn: process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS,
      sendDefaultPii: false,
      tracesSampleRate: 0,
      maxBreadcrumbs: 0,
      enableAutoSessionTracking: false,
      beforeSend: ({ user, request, extra, ...event }) => event,
    });
    reporter = started;
  }
}

/** For errors that a boundary catches: by itself the reporter only hears of those that end the app. */
export function reportCaught(error: unknown): void {
  reporter?.captureException(error);
}
