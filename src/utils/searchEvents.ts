import { createSignal } from './signal';

/** The tab bar's search button asks; the screen with the search field listens. */
export const searchEvents = createSignal();
