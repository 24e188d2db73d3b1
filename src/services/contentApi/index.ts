export * from './client';
export * from './dailyHooks';
export * from './listHooks';
export type * from './records';
