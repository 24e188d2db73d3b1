import type { ReactNode } from 'react';

let running = false;
let next = false;

export const isLayoutRTL = () => running;
export const setNextLayoutDirection = (rtl: boolean) => {
  next = rtl;
};
export const arabicLines = { direction: 'rtl' } as const;
export const DirectionRoot = ({ children }: { children: ReactNode }) => <>{children}</>;

export const nextLayoutIsRTL = () => next;

/** Begins a new run of the app, in this direction. */
export function startLayout(rtl: boolean): void {
  running = rtl;
  next = rtl;
}
