import { createSignal } from '@/utils/signal';

/** Something that the user has made is on show, but a full phone couldn't keep it. */
export const notKept = createSignal();
