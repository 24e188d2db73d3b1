import { createSignal } from '@/utils/signal';

/** Tells that a screen of the app has been drawn: until the first one, the first picture stands in. */
export const screenStands = createSignal();
