export { PassThrough as TasbihProvider } from './PassThrough';
