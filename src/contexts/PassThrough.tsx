import type { ReactNode } from 'react';

/** Holds the place of a provider in the tree whose feature isn't built yet. */
export function PassThrough({ children }: { children: ReactNode }) {
  return children;
}
