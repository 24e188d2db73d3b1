export { PassThrough as WomenModeProvider } from './PassThrough';
