import { createSignal } from '@/utils/signal';

const cleared = createSignal();

/** Called when the user has deleted their data: forget what is held and drop pending writes, or it comes back. */
export const onDataCleared = cleared.subscribe;

export const announceDataCleared = cleared.emit;
