/** Around each tab's screen: those in the background are out of reach. The phone takes them out of its window by itself. */
export { Fragment as TabFrame } from 'react';
