export { PassThrough as QiblaProvider } from './PassThrough';
