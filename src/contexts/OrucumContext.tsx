export { PassThrough as OrucumProvider } from './PassThrough';
