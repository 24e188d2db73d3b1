export { PassThrough as AudioPlayerProvider } from './PassThrough';
