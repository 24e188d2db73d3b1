export { PassThrough as NotificationSettingsProvider } from './PassThrough';
