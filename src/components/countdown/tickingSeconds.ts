import { createContext } from 'react';

/** The seconds' own two figures read them here: a second then draws nothing else of a page. */
export const TickingSeconds = createContext(0);
