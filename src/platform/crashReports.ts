import type * as CrashReporter from '@sentry/react-native';

/**
 * Starts crash reporting where the build names an address for it.
 * A report holds the error and the device, never a place or a text of the user's: no traces, no trail of requests
 * and touches, no names of files and people.
 */
export function startCrashReports(): void {
  // Written out in full, since the bundler drops the whole library from builds without an address.
  if (process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS) {
    // eslint-disable-next-line @typescript-eslint/no-require-imports
    const reporter: typeof CrashReporter = require('@sentry/react-native');
    reporter.init({
      dsn: process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS,
      sendDefaultPii: false,
      tracesSampleRate: 0,
      maxBreadcrumbs: 0,
      enableAutoSessionTracking: false,
      beforeSend: ({ user, request, extra, ...event }) => event,
    });
  }
}
