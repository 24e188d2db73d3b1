export { PassThrough as PrayerTrackingProvider } from './PassThrough';
