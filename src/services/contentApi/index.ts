/** What the start of the app needs is taken from its own module: this loads them all. */
export * from './client';
export * from './dailyHooks';
export * from './listHooks';
export type * from './records';
