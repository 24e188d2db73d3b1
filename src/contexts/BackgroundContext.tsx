import { createContext, use } from 'react';

interface Background {
  /** Whether a picture lies behind the content, so that glass has something to show. */
  hasBackground: boolean;
}

const BackgroundContext = createContext<Background>({ hasBackground: false });

export const BackgroundProvider = BackgroundContext.Provider;

export function useBackground(): Background {
  return use(BackgroundContext);
}
