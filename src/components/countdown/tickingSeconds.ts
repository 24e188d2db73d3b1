import { createContext } from 'react';

/** The countdown's seconds. Only their two figures read them here, so that a second draws nothing else of a page. */
export const TickingSeconds = createContext(0);
