/** Loads all of these modules: what the start of the app needs is imported from its own one instead. */
export * from './client';
export * from './dailyHooks';
export * from './listHooks';
export type * from './records';
