export { PassThrough as QuranProvider } from './PassThrough';
